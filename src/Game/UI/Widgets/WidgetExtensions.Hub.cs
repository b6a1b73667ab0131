using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

// Widgets that all screens of the hub (the menus between matches) share.
public static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        /// <summary>
        /// A red badge with the number of new messages or events, or with "!". Its centre is on the upper right corner
        /// of the parent.
        /// </summary>
        public UILocLabelTextMesh AddBadge(string text)
        {
            var badge = parent.AddCustomPainting(static (canvas, area) =>
            {
                using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
                canvas.DrawShadow(disc, 6);
                canvas.Stroke(disc, Skia.Ink, 10);
                canvas.Fill(disc, Skia.Hex("#FF7A6A"), Skia.Hex("#D8323F"));
                canvas.DrawBevel(disc, 4, SKColors.White.WithOpacity(0.5f), Skia.Ink.WithOpacity(0.2f));
            }, 18, "Seal");
            badge.Area.Place(Vector2.One, new(-8, -8), new(50, 50), new(0.5f));
            return badge.Object.AddText(text, TextStyle.Caption);
        }

        /// <summary>A coin, to put before an amount of Zozove (money).</summary>
        public Painting AddCoin() =>
            parent.AddCustomPainting(static (canvas, area) =>
                canvas.DrawCoin(area.MidX, area.MidY, area.Width / 2), 14, "Coin");

        /// <summary>A drop of Essence, the currency for crafting cards.</summary>
        public Painting AddEssence() =>
            parent.AddCustomPainting(static (canvas, area) =>
                canvas.DrawEssence(area.MidX, area.MidY, area.Width / 2), 8, "Essence");

        /// <summary>An amount of a currency on a small board, with the symbol of the currency.</summary>
        public UILocLabelTextMesh AddBalance(Action<SKCanvas, float, float, float> drawSymbol)
        {
            var board = parent.AddPainting(new WoodBoard(Palette.Plum) { CornerRadius = 24 }, "Balance");
            board.Area.SizeDelta = new(220, 76);
            board.Object.AddCustomPainting((canvas, area) =>
                drawSymbol(canvas, area.MidX, area.MidY, area.Width / 2), 12, "Coin")
                .Area.Place(new(0, 0.5f), new(6, 0), new(80, 80), new(0.5f));
            var amount = board.Object.AddText("0", TextStyle.Caption with { Size = 42 });
            amount.Area.Fill(52, 2, 16, 2);
            return amount;
        }

        /// <summary>A picture in a round brass frame, such as somebody's face.</summary>
        public Painting AddRoundPicture(out RawImage picture, float size = 144)
        {
            var frame = parent.AddCustomPainting(static (canvas, area) =>
            {
                using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2 - 6);
                canvas.DrawShadow(disc, 14);
                canvas.Fill(disc, Skia.Hex("#9FE0FF"), Skia.Hex("#3F9FE0"));
                canvas.DrawRays(area.MidX, area.MidY, area.Width / 2 - 8, SKColors.White, 12, 0.4f);
            }, 24, "Medal");
            frame.Area.SizeDelta = new(size);
            picture = frame.Object.AddPart("Picture")
                .Add<RawImage>(image => (image.Rounding, image.IsRaycastTarget) = (1, false));
            picture.Area.Fill(8, 8, 8, 8);
            frame.Object.AddCustomPainting(static (canvas, area) =>
                canvas.DrawRing(area.MidX, area.MidY, area.Width / 2 - 4, 9),
                10, "Ring").Area.Fill();
            return frame;
        }

        /// <summary>
        /// The bar in the upper right corner of all screens of the hub, with balances, friends and settings.
        /// </summary>
        public TopBar AddTopBar()
        {
            var bar = parent.AddArea("TopBar");
            bar.Place(Vector2.One, new(-24, -24), new(760, 104));
            return bar.Object.Add<TopBar>(static topBar => topBar.AddWidgets());
        }

        /// <summary>The navigation bar at the bottom of the screen.</summary>
        public NavigationBar AddNavigationBar(params ReadOnlySpan<(string Icon, LocID Name)> destinations)
        {
            var background = parent.AddPainting(
                new CustomArtwork(NavigationBar.PaintBackground, new(20, 20, 20, 30)), "NavigationBar");
            background.Area.FillPart(Vector2.Zero, new(1, 0), -20, -10, -20, -104);
            var navigationBar = background.Object.Add<NavigationBar>();
            foreach (var (icon, name) in destinations)
                navigationBar.AddDestination(icon, name);
            return navigationBar;
        }
    }
}
