using Korvu.Engine.Effects;
using Korvu.Engine.Inputs;
using Korvu.Utilities;

namespace Korvu.Game.Screens.Rewards.Opening;

// Builds the screen: a festival at night, with a table in front and a surprised character on each side.
public sealed partial class PNL_RewardOpening
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_RewardOpening>(Hub_UIPanelIds.RewardOpeningPopup, static panel =>
        {
            panel.Object.Add<FocusScope>();
            AddNightScene(panel.Object);
            panel.stagePicture = panel.Object.AddArea("Stage").Object.Add<RawImage>();
            panel.stagePicture.Area.Fill(-60, 0, -60, 0);
            var skipArea = panel.Object.AddArea("Skip area");
            skipArea.Fill(-60, 0, -60, 0);
            skipArea.Object.Add<Image>(static image => image.Color = Color.Clear);
            skipArea.Object.Add<Button>().WithShortcut(Key.Enter)
                .WithShortcut(Key.Escape).OnClick += () => panel.spawned3DRewardPrefab!.SkipAhead();
            panel.skipArea = skipArea.Object;
            var background = panel.Object.AddArea("Background");
            background.Fill();
            panel.backgroundCanvasGroup = background.Object.Add<CanvasGroup>();
            foreach (var (name, x, isFlipped) in (ReadOnlySpan<(string, float, bool)>)
                [("hero", 190, false), ("emote-Wow", -190, true)])
            {
                var character = background.Object.AddCharacter(name, isFlipped: isFlipped);
                character.Area.Place(new(x < 0 ? 1 : 0, 0), new(x, 120), new(420, 330), new(0.5f, 0));
                character.Object.Add<RiseAnimation>();
            }
            var table = background.Object.AddPainting(new Ledge(), "Table");
            table.Area.FillPart(Vector2.Zero, new(1, 0), -80, -30, -80, -170);
            panel.tornPack = background.Object.AddArea("Torn pack")
                .Object.Add<Painting>(static painting => painting.IsRaycastTarget = false);
            panel.tornPack.Area.Place(new(0.5f, 0), new(0, 134), new(300, 148), new(0.5f, 0));
            var gems = table.Object.AddArea("Gems");
            gems.Place(new(0.5f), new(0, 12), new(800, 100), new(0.5f));

            panel.rewardScroller = UI_RewardOpening_RewardScroller.AddTo(panel.Object, gems.Object.Add<GemRow>());
            var scroller = panel.rewardScroller.Object;
            panel.rewardScroller.skipButton =
                PlaceButton(scroller.AddButton(LocIDs.RewardOpening_Skip, Tone.Plum, panel.rewardScroller.SkipToEnd)
                    .WithShortcut(Key.Escape), 0, 250);
            panel.nextButton =
                PlaceButton(scroller.AddButton(LocIDs.Confirm_Next, Tone.Gold, panel.rewardScroller.ShowNextCard)
                    .WithShortcut(Key.Enter), 1, 330);
            panel.closeButton =
                PlaceButton(scroller.AddButton(LocIDs.Confirm_Ok, Tone.Green, panel.CloseRewardSequence)
                    .WithShortcut(Key.Enter).WithShortcut(Key.Escape), 1, 330);
            panel.closeButton.Add<CanvasGroup>();

            static SceneObject PlaceButton(Button button, float anchorX, float width)
            {
                button.Area.Place(new(anchorX, 0), new(anchorX == 0 ? 60 : -60, -200), new(width, Theme.RowHeight + 6));
                return button.Object;
            }
        });

    static void AddNightScene(SceneObject panel)
    {
        // This colour is visible beside the background, and everywhere until the background has been painted.
        var dark = panel.AddArea("Dark");
        dark.Fill(-600, -600, -600, -600);
        dark.Object.Add<Image>(static image => image.Color = Color.Parse("#2A0E68"));
        var night = panel.AddPainting(new RewardBackground());
        night.Area.Fill(-60, 0, -60, 0);
        var rays = panel.AddCustomPainting(static (canvas, area) =>
            canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFE07A"), 16, 0.65f, endStrength: 0),
            name: "Rays");
        rays.Area.Place(new(0.5f, 1), new(0, -RewardBackground.GlowY), new(1700), new(0.5f));
        rays.Object.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, 3));
        AddStars(panel);
        panel.AddConfetti(Confetti.Golden);
        foreach (var (x, y, size, color) in (ReadOnlySpan<(float, float, float, Color)>)
            [(90, -120, 130, Palette.Red), (270, -90, 90, Palette.Rose), (-270, -90, 90, Palette.Amber),
                (-90, -120, 130, Palette.Red)])
        {
            var lantern = panel.AddLantern(color, "paw-print");
            lantern.Area.Place(new(x < 0 ? 1 : 0, 1), new(x, y), new(size, size * 1.12f), new(0.5f));
            lantern.Object.Add<SwingAnimation>(static swing => swing.RopeLength = 60);
        }
    }

    static void AddStars(SceneObject parent)
    {
        var area = parent.AddArea("Stars");
        area.Fill();
        area.Object.Add<ParticleSystem>(static particles =>
        {
            (particles.Loops, particles.IsPrewarmed, particles.ParticlesPerSecond, particles.Lifetime, particles.Size,
                particles.Speed, particles.Drag) =
                (true, true, 9, (6, 9), (12, 26), 0, 0.6f);
            (particles.Shape, particles.Gravity, particles.DriftSpeed, particles.Spin) =
                (ParticleShapes.Box(new(2100, 1100, 0)), new(0, -60, 0), 40, (-160, 160));
            (particles.Pictures, particles.Colors) = ([ParticlePictures.Star, ParticlePictures.Dot],
                [Color.Parse("#FFC93C"), Color.Parse("#FF7E5A"), Color.Parse("#F070B8"), Color.Parse("#FFF3C0")]);
            particles.ColorOverLife = new((0, Color.Clear), (0.15f, Color.White),
                (0.8f, Color.White), (1, Color.Clear));
        });
    }
}
