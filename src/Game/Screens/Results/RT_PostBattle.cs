using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>Renders the player's creature on a plinth after a match. After a victory, a chest is beside it.</summary>
public sealed class RT_PostBattle : Component, IAsyncPicture
{
    const int Width = 1320, Height = 1060, Layer = (int)KorvuLayerMasks.KorvuRender;

    /// <summary>The creature stands on the floor until the plinth lifts it.</summary>
    const float FloorHeight = 0.27f, PlinthHeight = 0.42f;

    static readonly Color UnavailableColor = Color.Parse("#8E7CB4");

    static readonly string[] chests = ["chest-wooden", "chest-steel", "chest-gold", "chest-platinum"];

    public KorvuController korvuController = null!;
    public SceneObject plinth = null!;
    public float delayUntilChestsFullText = 0.2f;

    SceneObject platform = null!, chestAnim = null!, chestSlotsFullText = null!;
    RawImage creatureImage = null!;
    Painting chest = null!;
    UILocLabelTextMesh chestName = null!;

    public RenderTexture Picture { get; } = new("Winner", Width, Height) { IsSizedInUnits = true, HasMipmaps = false };

    public bool IsPainted => creatureImage.Enabled;

    /// <summary>Shows the creature, and plays the sound and the music for a victory or a defeat.</summary>
    public void SetKorvuData(Korvu_LocalData look, bool hasWon)
    {
        // Hides the previous creature until the new one is ready.
        creatureImage.Enabled = false;
        ShowCreature(look).Forget();
        if (hasWon)
        {
            EventManager.Fire(this, new Au_EORStingerWin());
            EventManager.Fire(this, new Au_EORStingerWinMusic());
        }
        else
        {
            EventManager.Fire(this, new Au_EORStingerLose());
            EventManager.Fire(this, new Au_EORStingerLoseMusic());
        }
    }

    /// <summary>Plays the animation for a victory or a defeat.</summary>
    public void Set(bool hasWon) => korvuController.korvuAnimationController.PlayAnimation(
        hasWon ? KorvuAnimationType.Victory : KorvuAnimationType.Defeat, 0, uniqueSubState: true);

    public void ResetRenderTextureObjects()
    {
        chestAnim.SetActive(false);
        plinth.SetActive(false);
        platform.LocalPosition = new(0, FloorHeight, 0);
    }

    /// <summary>Drops a chest beside the creature. If all chest slots are full, the player does not get it.</summary>
    public void ChestObtained(int rarity, bool chestSlotsFull)
    {
        chestAnim.SetActive(true);
        EventManager.Fire(this, new Au_EORChestObtained());
        var tier = Math.Clamp(rarity, 0, chests.Length - 1);
        chest.Artwork = new Cutout(Cutout.LoadPicture(chests[tier]));
        chestName.Set(new LocID($"Chests_Tier{tier}"));
        // A chest that the player does not get must not look like a reward.
        chestName.Background.Object.SetActive(!chestSlotsFull);
        chest.Color = chestSlotsFull ? UnavailableColor : Color.White;
        chestSlotsFullText.SetActive(false);
        var landingPosition = chest.Area.AnchoredPosition;
        chest.Area.AnchoredPosition = landingPosition + new Vector2(0, 700);
        chest.Area.MoveAnchoredTo(landingPosition, 0.5f).WithEase(Ease.OutBounce);
        StartRoutine(ShowSlotsFullSign());

        IEnumerator ShowSlotsFullSign()
        {
            yield return Wait.Seconds(delayUntilChestsFullText);
            chestSlotsFullText.SetActive(chestSlotsFull);
        }
    }

    public void MovePlinthUp()
    {
        plinth.SetActive(true);
        platform.MoveLocalTo(new(0, PlinthHeight, 0), 0.5f).WithEase(Ease.OutBack);
    }

    /// <summary>
    /// Adds a picture of the creature and a chest to a screen. The creature stands in a 3D scene of its own.
    /// </summary>
    internal static RT_PostBattle AddTo(SceneObject screen)
    {
        var root = new SceneObject("Winner");
        root.KeepAcrossScenes();
        var component = root.Add<RT_PostBattle>(stage =>
        {
            stage.platform = new SceneObject("Riser", root);
            stage.korvuController = KorvuModel.CreateTemplate(KorvuAreas.PostBattle, KorvuLayerMasks.KorvuRender)
                .Instantiate<KorvuController>(stage.platform);
            stage.korvuController.Object.LocalAngles = new(0, 180 + 8, 0);
            stage.plinth = new SceneObject("Plinth", stage.platform) { LocalPosition = new(0, -PlinthHeight, 0) };
            foreach (var (radius, top, bottom, color) in (ReadOnlySpan<(float, float, float, string)>)
                [(1.22f, 0.1f, -0.02f, "#FFC440"), (1.14f, 0.3f, 0.08f, "#8C2F4A"), (1.2f, 0.38f, 0.3f, "#FFC440"),
                    (1.06f, 0.42f, 0.3f, "#E4534A")])
                new SceneObject("Disc", stage.plinth) { Layer = Layer }
                    .Add<MeshRenderer>(disc => (disc.Mesh, disc.Material) =
                        (Shapes.Lathe("Disc", 64,
                            [new(0, top), new(radius - 0.03f, top), new(radius, top - 0.03f),
                                new(radius, bottom), new(0, bottom)]),
                        new Material(color, Shader.Toon) { Color = Color.Parse(color), OutlineWidth = 0.02f }));
            var camera = new SceneObject("Camera", root)
            {
                LocalPosition = new(0, 1.95f, -9.3f), LocalAngles = new(2.3f, 0, 0),
            }.Add<Camera>();
            (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor, camera.Target) =
                (27.2f, 1u << Layer, Color.Clear, Color.Clear, stage.Picture);
            camera.Lighting = new()
            {
                ShadeColor = Color.Parse("#9A72C8"), RimColor = new(0.46f, 0.36f, 0.2f),
                TowardsLight = Vector3.Normalize(new(-0.25f, 0.95f, -0.4f)),
                ShadowCenter = new(0, 0.8f, 0), ShadowRadius = 2.8f, ShadowColor = Color.Parse("#9A62A8"),
            };
        });
        var creatureImage = component.creatureImage = screen.AddArea("Creature")
            .Object.Add<RawImage>(image => (image.Texture, image.IsRaycastTarget) = (component.Picture, false));
        // The lower edge of the picture is outside the screen, which leaves more room for tall hats.
        creatureImage.Area.Place(new(0.5f, 0), new(0, -38), new(Width, Height));

        var chestArea = screen.AddArea("Chest");
        chestArea.Place(new(0.5f, 0), new(568, 190), new(420, 430));
        component.chestAnim = chestArea.Object;
        component.chest = chestArea.Object.AddCharacter(chests[0]);
        component.chest.Area.Place(new(0.5f, 0), new(0, 60), new(400, 330));
        var ribbon = chestArea.Object.AddPainting(new ClothStrip(Palette.Violet), "Name");
        ribbon.Area.Place(new(0.5f, 0), default, new(400, 72));
        component.chestName = ribbon.Object.AddLabel(0, TextStyle.Caption with { Size = 40 });
        component.chestName.Area.Fill(34, 2, 34, 2);
        var slotsFullSign = chestArea.Object.AddPaper(Palette.Sunny);
        slotsFullSign.Area.Place(new(0.5f, 0), new(0, -8), new(470, 104));
        slotsFullSign.Object.AddLabel(LocIDs.Chest_Slot_Full, TextStyle.Body with { Size = 38 })
            .Area.Fill(20, 4, 20, 4);
        component.chestSlotsFullText = slotsFullSign.Object;
        component.ResetRenderTextureObjects();
        root.SetActive(false);
        return component;
    }

    protected override void OnDestroy() => Picture.Dispose();

    async Task ShowCreature(Korvu_LocalData look)
    {
        await TraitMeshes.CreateAll(look);
        if (korvuController.IsAlive())
        {
            creatureImage.Enabled = true;
            korvuController.KorvuBuilderManager.BuildFullKorvu(look, force: false);
            // At the top of a jump, the title may cover the headwear, but not the face.
            korvuController.FitInto(2.8f, maxScale: 1.18f);
        }
    }
}
