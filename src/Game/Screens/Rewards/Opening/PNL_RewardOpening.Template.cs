/*
 * Builds the panel's object tree and stores the objects that the opening sequence later switches,
 * fades or fills in the panel's fields. The night scene is added first, then the picture of the 3D
 * stage with its skip area, then the background group, and last the scroller with its buttons.
 * Click handlers look up the panel's fields only when they run, so the skip handler can use the 3D
 * scene that OnInit creates after this tree exists.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Inputs;
using Korvu.Utilities;

namespace Korvu.Game.Screens.Rewards.Opening;

public sealed partial class PNL_RewardOpening
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_RewardOpening>(Hub_UIPanelIds.RewardOpeningPopup, static panel =>
        {
            panel.Object.Add<FocusScope>();
            AddNightScene(panel.Object);
            panel.chestOrPackPicture = panel.Object.AddArea("Stage").Object.Add<RawImage>();
            panel.chestOrPackPicture.Area.Fill(left: -60, right: -60);
            // Enter and Escape are bound here and again on the scroller's buttons. The uses are
            // kept apart in time: ActivateStage switches this area on, and ShowLootBoxRewards
            // switches it off before it shows the scroller.
            var skipArea = panel.Object.AddArea("Skip area");
            skipArea.Fill(left: -60, right: -60);
            skipArea.Object.Add<Image>(static image => image.Color = Color.Clear);
            skipArea.Object.Add<Button>().WithShortcut(Key.Enter)
                .WithShortcut(Key.Escape).OnClick += () => panel.spawned3DRewardPrefab!.SkipAhead();
            panel.skipArea = skipArea.Object;
            var scrollerBackground = panel.Object.AddArea("Background");
            scrollerBackground.Fill();
            panel.backgroundCanvasGroup = scrollerBackground.Object.Add<CanvasGroup>();
            foreach (var (pictureName, xFromEdge, isFlipped) in (ReadOnlySpan<(string, float, bool)>)
                [("hero", 190, false), ("emote-Wow", -190, true)])
            {
                // The sign of xFromEdge picks the edge: 190 counts from the left and -190 from the
                // right, so both characters stand 190 units inside.
                var character = scrollerBackground.Object.AddCutoutPicture(pictureName, isFlipped: isFlipped);
                character.Area.Place(new(xFromEdge < 0 ? 1 : 0, 0), new(xFromEdge, 120), new(420, 330),
                    pivot: new(0.5f, 0));
                character.Object.Add<RiseAnimation>();
            }
            var table = scrollerBackground.Object.AddPainting(new Ledge(), "Table");
            // Both anchors lie on the bottom edge, so the margins alone give the height: from 30
            // units below the edge to 170 above it, 200 in all.
            table.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: -80, bottom: -30, right: -80, top: -170);
            panel.tornPack = scrollerBackground.Object.AddArea("Torn pack")
                .Object.Add<ArtworkImage>(static painting => painting.IsRaycastTarget = false);
            // The lower edge at 134 is below the table's upper edge at 170, so the pack seems to
            // lie on the table.
            panel.tornPack.Area.Place(new(0.5f, 0), new(0, 134), new(300, 148), pivot: new(0.5f, 0));
            var rarityGemArea = table.Object.AddArea("Gems");
            rarityGemArea.Place(new(0.5f), new(0, 12), new(800, 100));

            // The scroller receives the gem row, but the row stays a child of the table and so
            // fades with the background group.
            panel.rewardScroller = UI_RewardOpening_RewardScroller.AddTo(
                panel.Object, rarityGemArea.Object.Add<RarityGemRow>());
            var scroller = panel.rewardScroller;
            scroller.skipButton =
                PlaceButton(scroller.Object.AddButton(LocIDs.RewardOpening_Skip, Tone.Plum, scroller.SkipToEnd)
                    .WithShortcut(Key.Escape), anchorX: 0, width: 250);
            panel.nextButton =
                PlaceButton(scroller.Object.AddButton(LocIDs.Confirm_Next, Tone.Gold, scroller.ShowNextCard)
                    .WithShortcut(Key.Enter), anchorX: 1, width: 330);
            // Takes over both shortcuts at the end, when ShowCloseButton switches the other two
            // buttons off.
            panel.closeButton =
                PlaceButton(scroller.Object.AddButton(LocIDs.Confirm_Ok, Tone.Green, panel.CloseRewardSequence)
                    .WithShortcut(Key.Enter).WithShortcut(Key.Escape), anchorX: 1, width: 330);
            // ShowCloseButton needs this group to fade the button in and to hold back early
            // clicks.
            panel.closeButton.Add<CanvasGroup>();

            static SceneObject PlaceButton(Button button, float anchorX, float width)
            {
                // Offsets point inwards, so the right edge needs a negative one.
                var xFromEdge = anchorX == 0 ? 60 : -60;
                button.Area.Place(new(anchorX, 0), new(xFromEdge, -200), new(width, Theme.ButtonHeight + 6));
                return button.Object;
            }
        });

    static void AddNightScene(SceneObject panel)
    {
        // This plain colour is visible beside the painted town, and everywhere until the town has been painted.
        var backdrop = panel.AddArea("Dark");
        backdrop.Fill(-600, -600, -600, -600);
        backdrop.Object.Add<Image>(static image => image.Color = Color.Parse("#2A0E68"));
        var town = panel.AddPainting(new RewardBackground());
        town.Area.Fill(left: -60, right: -60);
        var rays = panel.AddCustomPainting(static (canvas, area) =>
            canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFE07A"),
                rayCount: 16, strength: 0.65f, endStrength: 0),
            name: "Rays");
        // Hangs from the top edge by GlowYFromTop, so that the rays turn around the glow in the
        // painted town.
        rays.Area.Place(new(0.5f, 1), new(0, -RewardBackground.GlowYFromTop), new(1700), pivot: new(0.5f));
        rays.Object.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, 3));
        AddStars(panel);
        panel.AddConfetti(Confetti.GoldenColors);
        foreach (var (xFromEdge, y, size, color) in (ReadOnlySpan<(float, float, float, Color)>)
            [(90, -120, 130, Palette.Red), (270, -90, 90, Palette.Rose), (-270, -90, 90, Palette.Amber),
                (-90, -120, 130, Palette.Red)])
        {
            var lantern = panel.AddLantern(color, icon: "paw-print");
            // A negative xFromEdge counts from the right edge, which gives two mirrored pairs.
            lantern.Area.Place(new(xFromEdge < 0 ? 1 : 0, 1), new(xFromEdge, y), new(size, size * 1.12f),
                pivot: new(0.5f));
            lantern.Object.Add<SwingAnimation>(static swing => swing.RopeLength = 60);
        }
    }

    static void AddStars(SceneObject parent)
    {
        var area = parent.AddArea("Stars");
        area.Fill();
        // With 9 new stars a second that live 6 to 9 seconds, about 67 exist at a time. Prewarming
        // shows them from the start instead of an empty sky.
        area.Object.Add<ParticleSystem>(static particles =>
        {
            (particles.Loops, particles.IsPrewarmed) = (true, true);
            (particles.ParticlesPerSecond, particles.Lifetime, particles.Size) = (9, (6, 9), (12, 26));
            (particles.Speed, particles.Drag, particles.Acceleration) = (0, 0.6f, new(0, -60, 0));
            (particles.SwaySpeed, particles.Spin) = (40, (-160, 160));
            particles.EmissionShape = EmissionShapes.Box(new(2100, 1100, 0));
            particles.Pictures = [ParticlePictures.Star, ParticlePictures.Dot];
            particles.Colors =
                [Color.Parse("#FFC93C"), Color.Parse("#FF7E5A"), Color.Parse("#F070B8"), Color.Parse("#FFF3C0")];
            // Stars fade in and out so that none pops up or vanishes: a star of 6 seconds takes
            // 0.9 to appear and 1.2 to go.
            particles.ColorOverLife = new((0, Color.Clear), (0.15f, Color.White),
                (0.8f, Color.White), (1, Color.Clear));
        });
    }
}
