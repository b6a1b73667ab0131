/*
 * Paints a card's keywords as one centred row of rounded labels, each with an icon and a name.
 * GetFittingTextSize finds one size for all names, and Paint derives the label widths from it and
 * places the labels from left to right. Names are measured only at the full size and scaled from
 * there, so both methods have to count the same spaces for icon, margin and gap.
 */
using Korvu.Engine.Text;
using SkiaSharp;
using static Korvu.Game.Cards.Faces.DetailedFaceLayout;

namespace Korvu.Game.Cards.Faces;

static class KeywordLabels
{
    public const float Height = 38;

    const float LabelGap = 6, SpaceForIcon = 36, SpaceAfterName = 14;

    static readonly TextFormat Format = new(Font.ExtraBold, 31) { WordWrap = false };

    public static float GetFittingTextSize(IReadOnlyList<(string Name, CardPassivesEnum Kind)> keywords)
    {
        // A row of n labels has only n - 1 gaps, so one gap is added back. In an area 400 wide,
        // two keywords would leave 400 + 6 - 2 * 56 = 294.
        var spaceForNames = TextArea.Width + LabelGap - keywords.Count * (SpaceForIcon + SpaceAfterName + LabelGap);
        var fullSizeWidth = keywords.Sum(static keyword => GetFullSizeWidth(keyword.Name));
        // Names that are 350 wide would then get 31 * 294 / 350 = 26. Without keywords, the
        // division gives infinity, and Min keeps the full size.
        return Format.FontSize * MathF.Min(1, spaceForNames / fullSizeWidth);
    }

    public static void Paint(SKCanvas canvas, IReadOnlyList<(string Name, CardPassivesEnum Kind)> keywords)
    {
        var textSize = GetFittingTextSize(keywords);
        var labelWidths = keywords.Select(keyword =>
            SpaceForIcon + GetFullSizeWidth(keyword.Name) * textSize / Format.FontSize + SpaceAfterName).ToList();
        var left = TextArea.MidX - (labelWidths.Sum() + LabelGap * (labelWidths.Count - 1)) / 2;
        foreach (var ((name, kind), labelWidth) in keywords.Zip(labelWidths))
        {
            var (color, icon) = KeywordLook.Get(kind);
            var area = SKRect.Create(left, TextArea.Top, labelWidth, Height);
            using var label = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(area, Height / 2)));
            canvas.FillWithGradient(label, topColor: color.Lighten(0.15f), bottomColor: color.Darken(0.15f));
            canvas.Stroke(label, Skia.Ink, width: 3.5f);
            canvas.DrawIcon(icon, new(area.Left + 21, area.MidY), size: 28, SKColors.White);
            CardTextWriter.Write(canvas, name,
                area with { Left = area.Left + SpaceForIcon, Right = area.Right - SpaceAfterName },
                Format with { FontSize = textSize }, Color.White, TextMaterial.Stroked);
            left += labelWidth + LabelGap;
        }
    }

    static float GetFullSizeWidth(string name) => CardTextWriter.GetWidth(name, Format);
}
