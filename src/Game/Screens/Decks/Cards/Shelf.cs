using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>The measures and the wood of the cabinet in which cards stand.</summary>
static class Shelf
{
    /// <summary>A card with the piece of board that it stands on. Side by side the pieces are one board.</summary>
    public static readonly Vector2 Cell = new(218, 350), Card = new(196, 277);

    public static void PaintBoard(SKCanvas canvas, SKRect area)
    {
        // A little wider than the cell, so that no seam is seen.
        var board = SKRect.Inflate(area, 1, 0);
        canvas.Save();
        canvas.ClipRect(new(board.Left, board.Top - 40, board.Right, board.Bottom + 40));
        using var wood = Craft.Round(SKRect.Inflate(board, 30, 0), 6);
        canvas.Wood(wood, Craft.Of("#A23F4C"), ink: 5, shadow: 14);
        canvas.Restore();
    }

    public static void PaintTag(SKCanvas canvas, SKRect area) => PaintTag(canvas, area, null);

    public static void PaintWarning(SKCanvas canvas, SKRect area) => PaintTag(canvas, area, Craft.Of("#FFB49A"));

    /// <summary>Pale and cold, as if behind glass.</summary>
    public static void PaintShade(SKCanvas canvas, SKRect area)
    {
        using var card = Craft.Round(SKRect.Inflate(area, 4, 4), 20);
        canvas.Fill(card, Craft.Of("#1E4A66").Fade(0.62f));
    }

    /// <summary>The light around a card that is on its way.</summary>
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
