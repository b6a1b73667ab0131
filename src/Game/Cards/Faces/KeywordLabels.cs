using Korvu.Engine.Text;
using SkiaSharp;
using static Korvu.Game.Cards.Faces.HandFaceLayout;

namespace Korvu.Game.Cards.Faces;

/// <summary>The labels of a card's keywords, side by side above the description.</summary>
static class KeywordLabels
{
    public const float Height = 38;

    const float Gap = 6, IconWidth = 36, RightMargin = 14;

    static readonly TextFormat Format = new(Font.ExtraBold, 31) { WordWrap = false };

    /// <summary>The text size with which all labels fit side by side.</summary>
    public static float GetTextSize(IReadOnlyList<(string Name, CardPassivesEnum Kind)> keywords)
    {
        var spaceForNames = TextArea.Width + Gap - keywords.Count * (IconWidth + RightMargin + Gap);
        return Format.Size * MathF.Min(1, spaceForNames / keywords.Sum(static keyword => GetWidth(keyword.Name)));
    }

    public static void Paint(SKCanvas canvas, IReadOnlyList<(string Name, CardPassivesEnum Kind)> keywords)
    {
        var size = GetTextSize(keywords);
        var widths = keywords.Select(keyword =>
            IconWidth + GetWidth(keyword.Name) * size / Format.Size + RightMargin).ToList();
        var left = TextArea.MidX - (widths.Sum() + Gap * (widths.Count - 1)) / 2;
        foreach (var ((name, kind), width) in keywords.Zip(widths))
        {
            var (color, icon) = KeywordLook.Get(kind);
            var area = SKRect.Create(left, TextArea.Top, width, Height);
            using var label = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(area, Height / 2)));
            canvas.Fill(label, color.Lighten(0.15f), color.Darken(0.15f));
            canvas.Stroke(label, Skia.Ink, 3.5f);
            canvas.DrawIcon(icon, new(area.Left + 21, area.MidY), 28, SKColors.White);
            HandText.Write(canvas, name, area with { Left = area.Left + IconWidth, Right = area.Right - RightMargin },
                Format with { Size = size }, Color.White, TextMaterial.Stroked);
            left += width + Gap;
        }
    }

    static float GetWidth(string name) => HandText.GetWidth(name, Format);
}
