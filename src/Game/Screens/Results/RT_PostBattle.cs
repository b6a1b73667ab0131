/*
 * Draws the player's Korvu with its own camera into a texture, which an image on the results
 * screen displays, and lets a chest fall beside it. AddTo builds both halves: a 3D scene under a
 * separate root, which starts inactive, and flat areas in the caller's screen. For each match the
 * caller resets the objects, calls SetKorvuData, activates the scene and starts the animation with
 * Set; the plinth and the chest follow later. SetKorvuData disables the image until the meshes are
 * ready, and IsReady reports this.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>Shows the player's Korvu on a plinth after a match, and a chest after a victory.</summary>
public sealed class RT_PostBattle : Component, IHasLoadingState
{
    /// <summary>
    /// KorvuLayer is used as the number of a layer and not as a mask, despite the enum's name: the
    /// plinth takes it directly, and the camera shifts 1 by it.
    /// </summary>
    const int PictureWidth = 1320, PictureHeight = 1060, KorvuLayer = (int)KorvuLayerMasks.KorvuRender;

    /// <summary>
    /// PlinthHeight equals the top of the highest disc, 0.42. The plinth hangs that far below the
    /// riser's origin, so its surface lies at the origin and its base reaches 0 when the riser has
    /// moved up to 0.42.
    /// </summary>
    const float KorvuYWithoutPlinth = 0.27f, PlinthHeight = 0.42f;

    /// <summary>The scene and its texture have this name even if the player has lost.</summary>
    const string SceneName = "Winner";

    static readonly Color UnavailableChestColor = Color.Parse("#8E7CB4");

    /// <summary>
    /// The index is the tier, which also selects the text from Chests_Tier0 to Chests_Tier3, so a
    /// new picture needs a text with the same number.
    /// </summary>
    static readonly string[] chests = ["chest-wooden", "chest-steel", "chest-gold", "chest-platinum"];

    public KorvuController korvuController = null!;
    public SceneObject plinth = null!;
    public float delayUntilChestsFullText = 0.2f;

    SceneObject korvuAndPlinth = null!, chestAnim = null!, chestSlotsFullText = null!;
    RawImage korvuImage = null!;
    ArtworkImage chest = null!;
    UILocLabelTextMesh chestName = null!;

    public RenderTexture Picture { get; } = new(SceneName, PictureWidth, PictureHeight)
    {
        UsesCanvasUnits = true, HasMipmaps = false,
    };

    public bool IsReady => korvuImage.Enabled;

    /// <summary>Also plays the sound and the music for a victory or a defeat.</summary>
    public void SetKorvuData(Korvu_LocalData look, bool hasWon)
    {
        // Hides the previous Korvu until ShowKorvu has prepared the new one. The sounds below do
        // not wait for that.
        korvuImage.Enabled = false;
        ShowKorvu(look).Forget();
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

    public void Set(bool hasWon) => korvuController.korvuAnimationController.PlayAnimation(
        hasWon ? KorvuAnimationType.Victory : KorvuAnimationType.Defeat, subState: 0, uniqueSubState: true);

    public void ResetRenderTextureObjects()
    {
        chestAnim.SetActive(false);
        plinth.SetActive(false);
        korvuAndPlinth.LocalPosition = new(0, KorvuYWithoutPlinth, 0);
    }

    public void ChestObtained(int rarity, bool chestSlotsFull)
    {
        chestAnim.SetActive(true);
        EventManager.Fire(this, new Au_EORChestObtained());
        // Values outside the table take the nearest chest: 7 becomes 3, and -1 becomes 0.
        var tier = Math.Clamp(rarity, 0, chests.Length - 1);
        chest.Artwork = new Cutout(Cutout.LoadPicture(chests[tier]));
        chestName.Set(new LocID($"Chests_Tier{tier}"));
        // If all slots are full, the player does not get the chest, so it must not look like a reward.
        chestName.ParentArea.Object.SetActive(!chestSlotsFull);
        chest.Color = chestSlotsFull ? UnavailableChestColor : Color.White;
        chestSlotsFullText.SetActive(false);
        // The current position counts as the landing place, so the chest must be at rest when this
        // method is called. It is then put 700 units higher and falls back.
        var landingPosition = chest.Area.AnchoredPosition;
        chest.Area.AnchoredPosition = landingPosition + new Vector2(0, 700);
        chest.Area.MoveAnchoredPositionTo(landingPosition, seconds: 0.5f).WithEase(Ease.OutBounce);
        StartRoutine(ShowSlotsFullSign());

        IEnumerator ShowSlotsFullSign()
        {
            // With the default of 0.2 seconds, the sign appears while the chest is still in its
            // fall of 0.5 seconds. If a slot is free, the sign stays hidden.
            yield return Wait.Seconds(delayUntilChestsFullText);
            chestSlotsFullText.SetActive(chestSlotsFull);
        }
    }

    /// <summary>
    /// Raises the Korvu by 0.15, from 0.27 to 0.42, together with the plinth, because both are
    /// children of the riser.
    /// </summary>
    public void MovePlinthUp()
    {
        plinth.SetActive(true);
        korvuAndPlinth.MoveLocalTo(new(0, PlinthHeight, 0), seconds: 0.5f).WithEase(Ease.OutBack);
    }

    /// <summary>To show the Korvu, the caller must activate the object of the returned component.</summary>
    internal static RT_PostBattle AddTo(SceneObject screen)
    {
        var root = new SceneObject(SceneName);
        root.KeepAcrossScenes();
        var scene = root.Add<RT_PostBattle>(scene =>
        {
            scene.korvuAndPlinth = new SceneObject("Riser", root);
            scene.korvuController = KorvuModel.CreateTemplate(KorvuAreas.PostBattle, KorvuLayerMasks.KorvuRender)
                .Instantiate<KorvuController>(scene.korvuAndPlinth);
            // Half a turn makes the Korvu face the camera, which stands at negative z; the other 8
            // degrees turn it slightly aside.
            scene.korvuController.Object.LocalAngles = new(0, 180 + 8, 0);
            scene.plinth = new SceneObject("Plinth", scene.korvuAndPlinth)
            {
                LocalPosition = new(0, -PlinthHeight, 0),
            };
            // Each disc is a profile turned around the y axis, with its upper edge bevelled by
            // 0.03. The heights touch or overlap, for example 0.08 to 0.3 on a disc that ends at
            // 0.1, so the plinth has no gaps.
            foreach (var (radius, topY, bottomY, hexColor) in (ReadOnlySpan<(float, float, float, string)>)
                [(1.22f, 0.1f, -0.02f, "#FFC440"), (1.14f, 0.3f, 0.08f, "#8C2F4A"), (1.2f, 0.38f, 0.3f, "#FFC440"),
                    (1.06f, 0.42f, 0.3f, "#E4534A")])
                new SceneObject("Disc", scene.plinth) { Layer = KorvuLayer }
                    .Add<MeshRenderer>(disc => (disc.Mesh, disc.Material) =
                        (Shapes.Lathe("Disc", segmentCount: 64,
                            [new(0, topY), new(radius - 0.03f, topY), new(radius, topY - 0.03f),
                                new(radius, bottomY), new(0, bottomY)]),
                        new Material(hexColor, Shader.Toon)
                        {
                            Color = Color.Parse(hexColor), OutlineWidth = 0.02f,
                        }));
            // The clear background leaves the picture transparent around the Korvu, and the layer
            // mask limits it to objects on the Korvu's layer.
            var camera = new SceneObject("Camera", root)
            {
                LocalPosition = new(0, 1.95f, -9.3f), LocalAngles = new(2.3f, 0, 0),
            }.Add<Camera>();
            (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor, camera.Target) =
                (27.2f, 1u << KorvuLayer, Color.Clear, Color.Clear, scene.Picture);
            camera.Lighting = new()
            {
                ShadeColor = Color.Parse("#9A72C8"), RimColor = new(0.46f, 0.36f, 0.2f),
                TowardsLight = Vector3.Normalize(new(-0.25f, 0.95f, -0.4f)),
                ShadowAreaCenter = new(0, 0.8f, 0), ShadowAreaRadius = 2.8f, ShadowColor = Color.Parse("#9A62A8"),
            };
        });
        var korvuImage = scene.korvuImage = screen.AddArea("Creature")
            .Object.Add<RawImage>(image => (image.Texture, image.IsRaycastTarget) = (scene.Picture, false));
        korvuImage.Area.Place(new(0.5f, 0), new(0, -38), new(PictureWidth, PictureHeight));

        var chestArea = screen.AddArea("Chest");
        chestArea.Place(new(0.5f, 0), new(568, 190), new(420, 430));
        scene.chestAnim = chestArea.Object;
        scene.chest = chestArea.Object.AddCutoutPicture(chests[0]);
        scene.chest.Area.Place(new(0.5f, 0), new(0, 60), new(400, 330));
        var ribbon = chestArea.Object.AddPainting(new ClothStrip(Palette.Violet), "Name");
        ribbon.Area.Place(new(0.5f, 0), position: default, new(400, 72));
        scene.chestName = ribbon.Object.AddLabel(textId: 0, TextStyle.Caption with { Size = 40 });
        scene.chestName.Area.Fill(left: 34, bottom: 2, right: 34, top: 2);
        var slotsFullSign = chestArea.Object.AddPaper(Palette.PaleYellow);
        slotsFullSign.Area.Place(new(0.5f, 0), new(0, -8), new(470, 104));
        slotsFullSign.Object.AddLabel(LocIDs.Chest_Slot_Full, TextStyle.Body with { Size = 38 })
            .Area.Fill(left: 20, bottom: 4, right: 20, top: 4);
        scene.chestSlotsFullText = slotsFullSign.Object;
        scene.ResetRenderTextureObjects();
        root.SetActive(false);
        return scene;
    }

    protected override void OnDestroy() => Picture.Dispose();

    async Task ShowKorvu(Korvu_LocalData look)
    {
        await TraitMeshes.PrepareFor(look);
        // The Korvu may have been destroyed while the meshes were being prepared, so this is
        // checked after the wait and before it is used.
        if (korvuController.IsAlive())
        {
            korvuImage.Enabled = true;
            korvuController.KorvuBuilderManager.BuildFullKorvu(look, force: false);
            // Even while the Korvu jumps, the title must not cover its face.
            korvuController.ScaleToHeight(height: 2.8f, maxScale: 1.18f);
        }
    }
}
