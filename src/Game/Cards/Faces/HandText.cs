using Korvu.Engine.Text;
using SkiaSharp;
using static Korvu.Game.Cards.Faces.HandFaceLayout;

namespace Korvu.Game.Cards.Faces;

/// <summary>Writes the texts of a card in the hand, each as large as possible.</summary>
static class HandText
{
    /// <summary>The upper edge of the discs behind attack and life.</summary>
    public static readonly float TopOfDiscs = AttackPosition.Y - DiscRadius - 2;

    [ThreadStatic]
    static TextPainter? painter;

    static TextPainter Painter => painter ??= new();

    /// <summary>Writes a text in the largest size that fits. Logs a warning if even the smallest does not.</summary>
    public static void Write(SKCanvas canvas, string text, SKRect area, in TextFormat format,
        Color color, TextMaterial material)
    {
        if (!Painter.Paint(canvas, text, area, format, color, material).Fits)
            Log.Warning($"This is too long for a card: {text}");
    }

    /// <summary>The width of a text in one line.</summary>
    public static float GetWidth(string text, in TextFormat format) =>
        Painter.Arrange(text, default, format).TextDimensions.X;

    /// <summary>
    /// Writes the description above the discs of attack and life. Its last line can be between the discs if this allows
    /// a larger text size.
    /// </summary>
    public static void WriteDescription(SKCanvas canvas, string text, SKRect space, bool hasDiscs)
    {
        var (area, format) = LayOutDescription(text, space, hasDiscs);
        Write(canvas, text, area, format, Color.Ink, TextMaterial.Normal);
    }

    /// <summary>The text size that <see cref="WriteDescription"/> uses.</summary>
    public static float GetDescriptionTextSize(string text, SKRect space, bool hasDiscs)
    {
        var (area, format) = LayOutDescription(text, space, hasDiscs);
        return Painter.Arrange(text, area, format).Size;
    }

    static (SKRect Area, TextFormat Format) LayOutDescription(string text, SKRect space, bool hasDiscs)
    {
        var format = new TextFormat(Font.SemiBold, 34) { SmallestSize = 18, LineSpacing = -22 };
        // Keeps the marks above Hindi letters away from the keyword labels.
        if (text.Any(ShortFace.IsDevanagari))
            space.Top += 4;
        if (!hasDiscs)
            return (space, format);
        var areaAboveDiscs = space with { Bottom = TopOfDiscs };
        return FindLayoutBetweenDiscs(text, space, format, Painter.Arrange(text, areaAboveDiscs, format).Size)
            ?? (areaAboveDiscs, format);
    }

    /// <summary>
    /// Finds a layout that uses the space between the discs. Returns null if this does not allow a larger text size.
    /// Narrower lines are also tried, because their line breaks may fit better.
    /// </summary>
    static (SKRect Area, TextFormat Format)? FindLayoutBetweenDiscs(string text, SKRect space,
        TextFormat format, float sizeAboveDiscs)
    {
        for (var size = Painter.Arrange(text, space, format).Size; size > sizeAboveDiscs + 0.5f; size--)
            foreach (var margin in (ReadOnlySpan<float>)[0, 12, 24, 36])
            {
                var (area, largerFormat) = (SKRect.Inflate(space, -margin, 0), format with
                {
                    Size = size,
                    SmallestSize = null,
                    Alignment = TextAlignment.Top,
                });
                var layout = Painter.Arrange(text, area, largerFormat);
                if (layout.TextDimensions.Y <= area.Height && !TouchesDisc(layout))
                    return (area, largerFormat);
            }
        return null;
    }

    static bool TouchesDisc(TextLayout layout)
    {
        const float gap = 10, descentRatio = 0.24f;
        foreach (ref readonly var letter in layout.Characters)
        {
            var distanceX = MathF.Min(letter.Left - AttackPosition.X, LifePosition.X - letter.Right);
            // The baseline counts upwards, but the positions on the card count downwards.
            var distanceY = MathF.Max(AttackPosition.Y + letter.Baseline - layout.Size * descentRatio, 0);
            if (letter.IsVisible && distanceX * distanceX
                + distanceY * distanceY < (DiscRadius + gap) * (DiscRadius + gap))
                return true;
        }
        return false;
    }
}
