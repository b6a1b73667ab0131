/*
 * Builds the top bar, the navigation bar and the smaller parts of the hub, such as balances,
 * badges and round pictures. Most are painted by callbacks that receive a canvas and the widget's
 * area, and draw in proportion to it; the overhang gives shadows and outlines room beyond that
 * area. AddTopBar hands over to TopBar.AddWidgets, which comes back here for balances and the
 * badge. Methods that return a label put it inside its background, so callers reach the background
 * through the label's parent.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

// Widgets of the menus between matches.
public static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        public UILocLabelTextMesh AddTextInBadge(string text)
        {
            var badge = parent.AddCustomPainting(static (canvas, area) =>
            {
                using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
                canvas.DrawShadow(disc, size: 6);
                canvas.Stroke(disc, Skia.Ink, width: 10);
                canvas.FillWithGradient(disc, Skia.Hex("#FF7A6A"), Skia.Hex("#D8323F"));
                canvas.DrawBevel(disc, width: 4, SKColors.White.WithOpacity(0.5f), Skia.Ink.WithOpacity(0.2f));
            }, overhang: 18, "Badge");
            // The badge's centre lies 8 inside the parent's upper right corner. With a radius of
            // 25, it sticks out 17 both upwards and to the right.
            badge.Area.Place(Vector2.One, new(-8, -8), new(50, 50), pivot: new(0.5f));
            return badge.Object.AddText(text, TextStyle.Caption);
        }

        public ArtworkImage AddCoin() =>
            parent.AddCustomPainting(static (canvas, area) =>
                canvas.DrawCoin(area.MidX, area.MidY, area.Width / 2), overhang: 14, "Coin");

        public ArtworkImage AddEssenceIcon() =>
            parent.AddCustomPainting(static (canvas, area) =>
                canvas.DrawEssence(area.MidX, area.MidY, area.Width / 2), overhang: 8, "Essence");

        public UILocLabelTextMesh AddBalance(Action<SKCanvas, float, float, float> drawSymbol)
        {
            var board = parent.AddPainting(new WoodBoard(Palette.Plum) { CornerRadius = 24 }, "Balance");
            board.Area.SizeDelta = new(220, 76);
            // This callback can't be static like the others, because it captures drawSymbol.
            var symbol = board.Object.AddCustomPainting((canvas, area) =>
                drawSymbol(canvas, area.MidX, area.MidY, area.Width / 2), overhang: 12, "Symbol");
            symbol.Area.Place(new(0, 0.5f), new(6, 0), new(80, 80), pivot: new(0.5f));
            var amountLabel = board.Object.AddText("0", TextStyle.Caption with { Size = 42 });
            // The symbol is 80 wide and centred at x = 6, so it reaches 46 into the board. The
            // left margin of 52 keeps the amount 6 away from it.
            amountLabel.Area.Fill(left: 52, bottom: 2, right: 16, top: 2);
            return amountLabel;
        }

        public ArtworkImage AddRoundPicture(out RawImage picture, float size = 144)
        {
            var background = parent.AddCustomPainting(static (canvas, area) =>
            {
                // At the default size of 144, this disc has a radius of 66 and the picture above
                // it one of 64. The disc shows through wherever the picture is transparent or not
                // loaded yet. The insets are fixed and don't grow with the size.
                using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2 - 6);
                canvas.DrawShadow(disc, size: 14);
                canvas.FillWithGradient(disc, Skia.Hex("#9FE0FF"), Skia.Hex("#3F9FE0"));
                canvas.DrawRays(area.MidX, area.MidY, area.Width / 2 - 8, SKColors.White,
                    rayCount: 12, strength: 0.4f);
            }, overhang: 24, "RoundPicture");
            background.Area.SizeDelta = new(size);
            picture = background.Object.AddChild("Picture")
                .Add<RawImage>(image => (image.Roundness, image.IsRaycastTarget) = (1, false));
            picture.Area.Fill(8, 8, 8, 8);
            var ring = background.Object.AddCustomPainting(static (canvas, area) =>
                canvas.DrawRing(area.MidX, area.MidY, area.Width / 2 - 4, width: 9), overhang: 10, "Ring");
            ring.Area.Fill();
            return background;
        }

        public TopBar AddTopBar()
        {
            var area = parent.AddArea("TopBar");
            area.Place(Vector2.One, new(-24, -24), new(760, 104));
            // The widgets are created during Add, so the returned bar has its properties set.
            return area.Object.Add<TopBar>(static topBar => topBar.AddWidgets());
        }

        public NavigationBar AddNavigationBar(params ReadOnlySpan<(string Icon, LocID Name)> destinations)
        {
            var background = parent.AddPainting(
                new CustomArtwork(NavigationBar.PaintBackground, DrawingOverhang: new(20, 20, 20, 30)),
                "NavigationBar");
            // Both anchors lie on the parent's lower edge, so the bar is as wide as the parent and
            // rises 104 above that edge. The negative margins push its sides and bottom beyond the
            // parent, out of sight on a full screen.
            background.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: -20,
                bottom: -10, right: -20, top: -104);
            var navigationBar = background.Object.Add<NavigationBar>();
            // The order of the destinations is the order of the indices that SelectedIndex uses.
            foreach (var (icon, name) in destinations)
                navigationBar.AddDestination(icon, name);
            return navigationBar;
        }
    }
}
