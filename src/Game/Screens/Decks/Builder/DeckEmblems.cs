using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>Icons for powers and costs.</summary>
static class DeckEmblems
{
    public static Sprite PowerIcon(FullKorvuPowerItem power) =>
        Painted.Icon(power.localData is { iconName: { Length: > 0 } name }
            && Icons.TryGet(name, out _) ? name : "fist");

    /// <summary>The disc behind the icon of a power.</summary>
    public static void PaintPower(SKCanvas canvas, SKRect area)
    {
        using var disc = Craft.Circle(area.MidX, area.MidY, area.Width / 2 - 5);
        canvas.Cast(disc, 8);
        canvas.Stroke(disc, Craft.Ink, 10);
        canvas.Fill(disc, Craft.Of("#8A6AE8"), Craft.Of("#4A3AA8"));
        canvas.Edges(disc, 5, SKColors.White.Fade(0.6f), Craft.Ink.Fade(0.4f));
    }

    public static void PaintCost(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / 2 / HandLayout.Disc);
        Emblems.Cost(canvas, default);
        canvas.Restore();
    }
}
