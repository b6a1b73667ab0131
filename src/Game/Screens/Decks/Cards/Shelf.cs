using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>Sizes and paintings for the cards in the cabinet.</summary>
static class Shelf
{
    /// <summary>The size of a card with its part of the shelf below, and of the card alone.</summary>
    public static readonly Vector2 Cell = new(218, 350), Card = new(196, 277);

    public static void PaintBoard(SKCanvas canvas, SKRect area)
    {
        // Neighbouring parts overlap a little, so that there is no gap between them.
        var board = SKRect.Inflate(area, 1, 0);
        canvas.Save();
        canvas.ClipRect(new(board.Left, board.Top - 40, board.Right, board.Bottom + 40));
        using var wood = Craft.Round(SKRect.Inflate(board, 30, 0), 6);
        canvas.Wood(wood, Craft.Of("#A23F4C"), ink: 5, shadow: 14);
        canvas.Restore();
    }

    public static void PaintTag(SKCanvas canvas, SKRect area) => PaintTag(canvas, area, null);

    public static void PaintWarning(SKCanvas canvas, SKRect area) => PaintTag(canvas, area, Craft.Of("#FFB49A"));

    /// <summary>A pale blue layer over cards that cannot be added.</summary>
    public static void PaintShade(SKCanvas canvas, SKRect area)
    {
        using var card = Craft.Round(SKRect.Inflate(area, 4, 4), 20);
        canvas.Fill(card, Craft.Of("#1E4A66").Fade(0.62f));
    }

    /// <summary>The glow around a card that is dragged.</summary>
    public static void PaintHalo(SKCanvas canvas, SKRect area)
    {
        using var card = Craft.Round(area, 24);
        canvas.Cast(card, 50, 0.55f);
        canvas.SoftStroke(card, Craft.Of("#FFE88A"), 22, 8);
    }

    static void PaintTag(SKCanvas canvas, SKRect area, SKColor? tint)
    {
        using var tag = Craft.Round(area, 12);
        canvas.Paper(tag, tint, ink: 4, shadow: 5);
    }
}
