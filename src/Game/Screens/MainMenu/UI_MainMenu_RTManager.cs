/*
 * Draws the Korvu of the selected deck with a camera of its own into Picture, which
 * UI_MainMenu_MiddleManager shows as a texture. Template assembles the hearts, model, shadow,
 * camera and pat controller and joins them in the manager. SetupSelectedDeck records the wanted
 * appearance and starts BuildKorvu if the model has a different one; IsReady turns true when the
 * model has caught up.
 */
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Renders the player's Korvu into a texture for the main menu.</summary>
public sealed class UI_MainMenu_RTManager : Component, IHasLoadingState
{
    /// <summary>
    /// Equal to the size of the creature area in UI_MainMenu_MiddleManager.AddParts; if one changes
    /// alone, the picture is stretched.
    /// </summary>
    const int Width = 1280, Height = 1080;

    const float FieldOfViewDegrees = 30;

    KorvuController korvuController = null!;
    Deck? currentDeck;
    Korvu_LocalData? targetAppearance;

    internal UI_MainMenu_KorvuPatController korvuPatController { get; private set; } = null!;

    public RenderTexture Picture { get; } = new("Menu Creature", Width, Height)
    {
        UsesCanvasUnits = true, HasMipmaps = false,
    };

    /// <summary>
    /// With no target there is nothing to wait for, so that counts as ready.
    /// </summary>
    public bool IsReady => targetAppearance is null
        || targetAppearance == korvuController.KorvuBuilderManager.currentKorvuAssigned;

    public static Template Template { get; } = new("Menu Creature", root =>
    {
        var hearts = new SceneObject("Hearts", root, active: false)
        {
            LocalPosition = new(0, 1.75f, -0.8f), Layer = (int)KorvuLayerMasks.KorvuRender,
        };
        hearts.Add<Hearts>();
        var korvu = KorvuModel.CreateTemplate(KorvuAreas.MainMenu, KorvuLayerMasks.KorvuRender)
            .Instantiate<KorvuController>(root);
        (korvu.Object.LocalPosition, korvu.Object.LocalAngles, korvu.Object.LocalScale) =
            (new(0, 0.08f, 0), new(0, 180 + 6, 0), new(1.07f));
        new SceneObject("Shadow", root)
        {
            LocalPosition = new(0.18f, 0.09f, -0.05f), LocalScale = new(1.9f, 1, 1),
            Layer = (int)KorvuLayerMasks.KorvuRender,
        }
            .Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) =
                (Shapes.HorizontalPlane(), KorvuMaterials.GroundShadow));
        // The camera draws just the KorvuRender layer, which is why the hearts, model and shadow
        // are put on it. The clear colours leave the background see-through, so the menu's scenery
        // shows around the Korvu.
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 1.66f, -7.9f), LocalAngles = new(5.2f, 0, 0),
        }.Add<Camera>();
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (FieldOfViewDegrees, 1u << (int)KorvuLayerMasks.KorvuRender, Color.Clear, Color.Clear);
        camera.Lighting = new()
        {
            ShadeColor = new(0.68f, 0.48f, 0.66f), RimColor = new(0.75f, 0.5f, 0.2f),
            TowardsLight = Vector3.Normalize(new(-0.6f, 0.75f, -0.4f)),
            ShadowAreaCenter = new(0, 0.8f, 0), ShadowAreaRadius = 2.6f,
        };
        root.Add<UI_MainMenu_RTManager>(manager =>
        {
            manager.korvuController = korvu;
            manager.korvuPatController = root.Add<UI_MainMenu_KorvuPatController>(
                controller => (controller.korvuController, controller.fxPat) = (korvu, hearts));
            manager.korvuPatController.OnPatStarted += static () =>
                QuestsService.instance.ReportProgress(QuestTrackedStat.KavomariPats);
            camera.Target = manager.Picture;
        });
    });

    public void SetupSelectedDeck(Deck? deck)
    {
        currentDeck = deck;
        // An unknown Korvu id gives null, like a missing deck, and the model is then hidden.
        targetAppearance = deck is null ? null
            : KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(deck.kavomariID);
        korvuController.Object.SetActive(targetAppearance is not null);
        // A deck whose Korvu is already built starts no new build. The target cannot be null
        // inside, because IsReady is true for null.
        if (!IsReady)
            BuildKorvu(targetAppearance!).Forget();
    }

    public void LetKorvuGreet() => korvuController.korvuAnimationController.PlayAnimation(
        KorvuAnimationType.Emote, subState: 0, uniqueSubState: true);

    /// <summary>
    /// The texture is created with the component, so it is released with it.
    /// </summary>
    protected override void OnDestroy() => Picture.Dispose();

    async Task BuildKorvu(Korvu_LocalData appearance)
    {
        // Kept to drop a late result: if deck A is chosen and then B during the wait, the build
        // for A finds B in currentDeck and stops, and the call for B decides what is built.
        var initialDeck = currentDeck;
        // The player may select another deck while the meshes are created.
        await TraitMeshes.PrepareFor(appearance);
        if (this.IsAlive() && currentDeck == initialDeck)
            korvuController.KorvuBuilderManager.BuildFullKorvu(appearance, force: true);
    }
}
