using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>Sizes and paintings for the cards in the cabinet.</summary>
static class Shelf
{
    /// <summary>The size of a card with its part of the shelf below, and of the card alone.</summary>
    public static readonly Vector2 CellSize = new(218, 350), CardSize = new(196, 277);

    public static void PaintBoard(SKCanvas canvas, SKRect area)
    {
        // Neighbouring parts overlap a little, so that there is no gap between them.
        var board = SKRect.Inflate(area, 1, 0);
        canvas.Save();
        canvas.ClipRect(new(board.Left, board.Top - 40, board.Right, board.Bottom + 40));
        using var wood = Skia.RoundRect(SKRect.Inflate(board, 30, 0), 6);
        canvas.DrawWood(wood, Skia.Hex("#A23F4C"), outline: 5, shadow: 14);
        canvas.Restore();
    }

    public static void PaintTag(SKCanvas canvas, SKRect area) => PaintTag(canvas, area, null);

    public static void PaintWarning(SKCanvas canvas, SKRect area) => PaintTag(canvas, area, Skia.Hex("#FFB49A"));

    /// <summary>A pale blue layer over cards that cannot be added.</summary>
    public static void PaintShade(SKCanvas canvas, SKRect area)
    {
        using var card = Skia.RoundRect(SKRect.Inflate(area, 4, 4), 20);
        canvas.Fill(card, Skia.Hex("#1E4A66").WithOpacity(0.62f));
    }

    /// <summary>The glow around a card that is dragged.</summary>
    public static void PaintGlow(SKCanvas canvas, SKRect area)
    {
        using var card = Skia.RoundRect(area, 24);
        canvas.DrawShadow(card, 50, 0.55f);
        canvas.StrokeBlurred(card, Skia.Hex("#FFE88A"), 22, 8);
    }

    static void PaintTag(SKCanvas canvas, SKRect area, SKColor? tint)
    {
        using var tag = Skia.RoundRect(area, 12);
        canvas.DrawPaper(tag, tint, outline: 4, shadow: 5);
    }
}
