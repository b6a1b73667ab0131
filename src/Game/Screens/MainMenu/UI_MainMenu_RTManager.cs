using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Renders the player's creature into a texture for the menu.</summary>
public sealed class UI_MainMenu_RTManager : Component, IAsyncPicture
{
    const int Width = 1280, Height = 1080;

    const float FieldOfView = 30;

    KorvuController korvuController = null!;
    Deck? currentDeck;
    Korvu_LocalData? targetAppearance;

    internal UI_MainMenu_KorvuPatController korvuPatController { get; private set; } = null!;

    public RenderTexture Picture { get; } = new("Menu Creature", Width, Height)
    {
        IsSizedInUnits = true, HasMipmaps = false,
    };

    public bool IsPainted => targetAppearance is null
        || targetAppearance == korvuController.KorvuBuilderManager.currentKorvuAssigned;

    public static Template Template { get; } = new("Menu Creature", root =>
    {
        var hearts = new SceneObject("Hearts", root, active: false)
        {
            LocalPosition = new(0, 1.75f, -0.8f), Layer = (int)KorvuLayerMasks.KorvuRender,
        };
        hearts.Add<Hearts>();
        var creature = KorvuModel.CreateTemplate(KorvuAreas.MainMenu, KorvuLayerMasks.KorvuRender)
            .Instantiate<KorvuController>(root);
        (creature.Object.LocalPosition, creature.Object.LocalAngles, creature.Object.LocalScale) =
            (new(0, 0.08f, 0), new(0, 180 + 6, 0), new(1.07f));
        new SceneObject("Shadow", root)
        {
            LocalPosition = new(0.18f, 0.09f, -0.05f), LocalScale = new(1.9f, 1, 1),
            Layer = (int)KorvuLayerMasks.KorvuRender,
        }
            .Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) =
                (Shapes.Plane(), KorvuMaterials.GroundShadow));
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 1.66f, -7.9f), LocalAngles = new(5.2f, 0, 0),
        }.Add<Camera>();
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (FieldOfView, 1u << (int)KorvuLayerMasks.KorvuRender, Color.Clear, Color.Clear);
        camera.Lighting = new()
        {
            ShadeColor = new(0.68f, 0.48f, 0.66f), RimColor = new(0.75f, 0.5f, 0.2f),
            TowardsLight = Vector3.Normalize(new(-0.6f, 0.75f, -0.4f)),
            ShadowCenter = new(0, 0.8f, 0), ShadowRadius = 2.6f,
        };
        root.Add<UI_MainMenu_RTManager>(manager =>
        {
            manager.korvuController = creature;
            manager.korvuPatController = root.Add<UI_MainMenu_KorvuPatController>(
                pat => (pat.korvuController, pat.fxPat) = (creature, hearts));
            manager.korvuPatController.OnPat += static () =>
                QuestsService.instance.Report(QuestTrackedStat.KavomariPats);
            camera.Target = manager.Picture;
        });
    });

    /// <summary>Shows the creature of a deck.</summary>
    public void SetupSelectedDeck(Deck? deck)
    {
        currentDeck = deck;
        targetAppearance = deck is null ? null
            : KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(deck.kavomariID);
        korvuController.Object.SetActive(targetAppearance is not null);
        if (!IsPainted)
            BuildCreature(targetAppearance!).Forget();
    }

    public void Greet() => korvuController.korvuAnimationController.PlayAnimation(KorvuAnimationType.Emote, 0, true);

    protected override void OnDestroy() => Picture.Dispose();

    async Task BuildCreature(Korvu_LocalData appearance)
    {
        var deck = currentDeck;
        // This can take a while, so the player may select another deck in the meantime.
        await TraitMeshes.CreateAll(appearance);
        if (this.IsAlive() && currentDeck == deck)
            korvuController.KorvuBuilderManager.BuildFullKorvu(appearance, force: true);
    }
}
