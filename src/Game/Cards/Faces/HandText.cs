using Korvu.Engine.Text;
using SkiaSharp;
using static Korvu.Game.Cards.Faces.HandLayout;

namespace Korvu.Game.Cards.Faces;

/// <summary>Writes the texts of a card in the hand, each as large as possible.</summary>
static class HandText
{
    /// <summary>The upper edge of the number discs in the lower corners.</summary>
    public static readonly float TopOfDiscs = AttackPosition.Y - DiscRadius - 2;

    [ThreadStatic]
    static TextPainter? painter;

    static TextPainter Painter => painter ??= new();

    /// <summary>Shrinks a text until it fits, and logs a warning if it never does.</summary>
    public static void Write(SKCanvas canvas, string words, SKRect area, in TextFormat format,
        Color color, TextMaterial material)
    {
        if (!Painter.Paint(canvas, words, area, format, color, material).Fits)
            Log.Warning($"This is too long for a card: {words}");
    }

    /// <summary>
    /// Writes the description above the number discs. If a larger text is possible that way, its last line is between
    /// the discs.
    /// </summary>
    public static void WriteDescription(SKCanvas canvas, string words, SKRect space, bool hasDiscs)
    {
        var (area, format) = LayOutDescription(words, space, hasDiscs);
        Write(canvas, words, area, format, Color.Ink, TextMaterial.Normal);
    }

    /// <summary>The size in which <see cref="WriteDescription"/> writes the description.</summary>
    public static float GetDescriptionSize(string words, SKRect room, bool hasDiscs)
    {
        var (area, format) = LayOutDescription(words, room, hasDiscs);
        return Painter.Arrange(words, area, format).Size;
    }

    static (SKRect Area, TextFormat Format) LayOutDescription(string words, SKRect room, bool hasDiscs)
    {
        var format = new TextFormat(Font.SemiBold, 34) { SmallestSize = 18, LineSpacing = -22 };
        // In Hindi, marks above the letters would touch the labels.
        if (words.Any(ShortFace.IsDevanagari))
            room.Top += 4;
        if (!hasDiscs)
            return (room, format);
        var above = room with { Bottom = TopOfDiscs };
        return BetweenDiscs(words, room, format, Painter.Arrange(words, above, format).Size) ?? (above, format);
    }

    /// <summary>
    /// Finds the layout that uses the space between the discs, or null if it is not larger than the given size. It also
    /// tries narrower lines, which may break better.
    /// </summary>
    static (SKRect Area, TextFormat Format)? BetweenDiscs(string words, SKRect room,
        TextFormat format, float minimumSize)
    {
        for (var size = Painter.Arrange(words, room, format).Size; size > minimumSize + 0.5f; size--)
            foreach (var margin in (ReadOnlySpan<float>)[0, 12, 24, 36])
            {
                var (area, larger) = (SKRect.Inflate(room, -margin, 0), format with
                {
                    Size = size,
                    SmallestSize = null,
                    Alignment = TextAlignment.Top,
                });
                var layout = Painter.Arrange(words, area, larger);
                if (layout.TextSize.Y <= area.Height && !TouchesDisc(layout))
                    return (area, larger);
            }
        return null;
    }

    static bool TouchesDisc(TextLayout set)
    {
        const float gap = 10, descent = 0.24f;
        foreach (ref readonly var letter in set.Characters)
        {
            var across = MathF.Min(letter.Left - AttackPosition.X, LifePosition.X - letter.Right);
            var down = MathF.Max(AttackPosition.Y + letter.Baseline - set.Size * descent, 0);
            if (letter.IsVisible && across * across + down * down < (DiscRadius + gap) * (DiscRadius + gap))
                return true;
        }
        return false;
    }
}
