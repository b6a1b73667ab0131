using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>Paints the shelves on which the player's cards stand in the deck builder.</summary>
static class ShelfPainter
{
    public static readonly Vector2 CellSize = new(218, 350), CardSize = new(196, 277);

    public static void PaintBoard(SKCanvas canvas, SKRect area)
    {
        // The boards of neighbouring cells look like one shelf: they overlap a little, and their ends are cut off.
        var boardArea = SKRect.Inflate(area, 1, 0);
        canvas.Save();
        canvas.ClipRect(new(boardArea.Left, boardArea.Top - 40, boardArea.Right, boardArea.Bottom + 40));
        using var boardShape = Skia.RoundRect(SKRect.Inflate(boardArea, 30, 0), radius: 6);
        canvas.DrawWood(boardShape, Skia.Hex("#A23F4C"), outlineWidth: 5, shadowSize: 14);
        canvas.Restore();
    }

    public static void PaintCopyCountPaper(SKCanvas canvas, SKRect area) => PaintPaper(canvas, area, tint: null);

    /// <summary>Paints the paper that says why the player cannot add another copy of the card to the deck.</summary>
    public static void PaintNoticePaper(SKCanvas canvas, SKRect area) =>
        PaintPaper(canvas, area, Skia.Hex("#FFB49A"));

    public static void PaintUnavailableOverlay(SKCanvas canvas, SKRect area)
    {
        using var cardShape = Skia.RoundRect(SKRect.Inflate(area, 4, 4), radius: 20);
        canvas.Fill(cardShape, Skia.Hex("#1E4A66").WithOpacity(0.62f));
    }

    public static void PaintGlow(SKCanvas canvas, SKRect area)
    {
        using var cardShape = Skia.RoundRect(area, radius: 24);
        canvas.DrawShadow(cardShape, size: 50, strength: 0.55f);
        canvas.StrokeBlurred(cardShape, Skia.Hex("#FFE88A"), width: 22, blurSigma: 8);
    }

    static void PaintPaper(SKCanvas canvas, SKRect area, SKColor? tint)
    {
        using var paperShape = Skia.RoundRect(area, radius: 12);
        canvas.DrawPaper(paperShape, tint, outlineWidth: 4, shadowSize: 5);
    }
}
