using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>Sizes and drawings for the player's cards, which stand on shelves in the deck builder.</summary>
static class Shelf
{
    /// <summary>A cell contains a card and the piece of the shelf below it.</summary>
    public static readonly Vector2 CellSize = new(218, 350), CardSize = new(196, 277);

    public static void PaintBoard(SKCanvas canvas, SKRect area)
    {
        // The pieces of a shelf overlap a little, so that there are no gaps between them.
        var board = SKRect.Inflate(area, 1, 0);
        canvas.Save();
        canvas.ClipRect(new(board.Left, board.Top - 40, board.Right, board.Bottom + 40));
        using var wood = Skia.RoundRect(SKRect.Inflate(board, 30, 0), 6);
        canvas.DrawWood(wood, Skia.Hex("#A23F4C"), outlineWidth: 5, shadowSize: 14);
        canvas.Restore();
    }

    public static void PaintAmountPaper(SKCanvas canvas, SKRect area) => PaintPaper(canvas, area, null);

    /// <summary>The paper that says why no more copies of a card can be added to the deck.</summary>
    public static void PaintReasonPaper(SKCanvas canvas, SKRect area) => PaintPaper(canvas, area, Skia.Hex("#FFB49A"));

    /// <summary>A dark layer over cards that cannot be added to the deck.</summary>
    public static void PaintShade(SKCanvas canvas, SKRect area)
    {
        using var card = Skia.RoundRect(SKRect.Inflate(area, 4, 4), 20);
        canvas.Fill(card, Skia.Hex("#1E4A66").WithOpacity(0.62f));
    }

    /// <summary>The glow around a tile that is dragged or selected.</summary>
    public static void PaintGlow(SKCanvas canvas, SKRect area)
    {
        using var card = Skia.RoundRect(area, 24);
        canvas.DrawShadow(card, 50, 0.55f);
        canvas.StrokeBlurred(card, Skia.Hex("#FFE88A"), 22, 8);
    }

    static void PaintPaper(SKCanvas canvas, SKRect area, SKColor? tint)
    {
        using var paper = Skia.RoundRect(area, 12);
        canvas.DrawPaper(paper, tint, outlineWidth: 4, shadowSize: 5);
    }
}
