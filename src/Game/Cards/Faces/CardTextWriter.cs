using Korvu.Engine.Text;
using SkiaSharp;
using static Korvu.Game.Cards.Faces.DetailedFaceLayout;

namespace Korvu.Game.Cards.Faces;

/// <summary>Writes texts on cards, each as large as possible.</summary>
static class CardTextWriter
{
    public static readonly float AttackAndLifeTop = AttackPosition.Y - NumberDiscRadius - 2;

    [ThreadStatic]
    static TextPainter? painter;

    static TextPainter Painter => painter ??= new();

    public static void Write(SKCanvas canvas, string text, SKRect area, in TextFormat format,
        Color color, TextMaterial material)
    {
        if (!Painter.Paint(canvas, text, area, format, color, material).Fits)
            Log.Warning($"This is too long for a card: {text}");
    }

    public static float GetWidth(string text, in TextFormat format) =>
        Painter.Arrange(text, area: default, format).TextDimensions.X;

    public static void WriteDescription(SKCanvas canvas, string text, SKRect availableArea, bool hasAttackAndLife)
    {
        var (area, format) = LayOutDescription(text, availableArea, hasAttackAndLife);
        Write(canvas, text, area, format, Color.Ink, TextMaterial.Normal);
    }

    public static float GetDescriptionTextSize(string text, SKRect availableArea, bool hasAttackAndLife)
    {
        var (area, format) = LayOutDescription(text, availableArea, hasAttackAndLife);
        return Painter.Arrange(text, area, format).FontSize;
    }

    static (SKRect Area, TextFormat Format) LayOutDescription(string text, SKRect availableArea, bool hasAttackAndLife)
    {
        var format = new TextFormat(Font.SemiBold, 34) { SmallestFontSize = 18, LineSpacing = -22 };
        // Keeps the marks above Hindi letters away from the keyword labels.
        if (text.Any(CompactFace.IsHindiLetter))
            availableArea.Top += 4;
        if (!hasAttackAndLife)
            return (availableArea, format);
        var areaAboveDiscs = availableArea with { Bottom = AttackAndLifeTop };
        return FindLayoutBetweenDiscs(text, availableArea, format,
            Painter.Arrange(text, areaAboveDiscs, format).FontSize)
            ?? (areaAboveDiscs, format);
    }

    /// <summary>Returns null if the space between the discs does not allow a larger text size.</summary>
    static (SKRect Area, TextFormat Format)? FindLayoutBetweenDiscs(string text, SKRect availableArea,
        TextFormat format, float textSizeAboveDiscs)
    {
        for (var textSize = Painter.Arrange(text, availableArea, format).FontSize;
            textSize > textSizeAboveDiscs + 0.5f;
            textSize--)
            // A wide margin can help, because it moves the line breaks.
            foreach (var margin in (ReadOnlySpan<float>)[0, 12, 24, 36])
            {
                var (area, largerFormat) = (SKRect.Inflate(availableArea, -margin, 0), format with
                {
                    FontSize = textSize,
                    SmallestFontSize = null,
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
            // letter.Baseline is measured upwards, but positions on the card are measured downwards.
            var baselineY = -letter.Baseline;
            var distanceY = MathF.Max(AttackPosition.Y - baselineY - layout.FontSize * descentRatio, 0);
            if (letter.HasGlyph && distanceX * distanceX
                + distanceY * distanceY < (NumberDiscRadius + gap) * (NumberDiscRadius + gap))
                return true;
        }
        return false;
    }
}
