/*
 * Picks the icon of a power and paints the discs behind its icon and its cost.
 */
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

static class DeckEmblems
{
    /// <summary>
    /// Falls back to the fist if the power has no local data, no icon name or a name that Icons
    /// doesn't know.
    /// </summary>
    public static Sprite GetPowerIcon(FullKorvuPowerItem power) =>
        WidgetSprites.Icon(power.localData is { iconName: { Length: > 0 } iconName }
            && Icons.TryGet(iconName, out _) ? iconName : "fist");

    public static void PaintPowerDisc(SKCanvas canvas, SKRect area)
    {
        // The 5 units leave room for the outer half of the outline: at a width of 146, the radius
        // is 68.
        using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2 - 5);
        canvas.DrawShadow(disc, size: 8);
        canvas.Stroke(disc, Skia.Ink, 10);
        canvas.FillWithGradient(disc, Skia.Hex("#8A6AE8"), Skia.Hex("#4A3AA8"));
        canvas.DrawBevel(disc, width: 5, SKColors.White.WithOpacity(0.6f), Skia.Ink.WithOpacity(0.4f));
    }

    public static void PaintCostDisc(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        // Moves the origin to the centre, then scales a disc of NumberDiscRadius to fill the
        // width.
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / 2 / DetailedFaceLayout.NumberDiscRadius);
        Emblems.PaintCost(canvas, center: default);
        canvas.Restore();
    }
}
