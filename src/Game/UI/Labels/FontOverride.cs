using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>The font for one text style in one language, and its size relative to the label's text size.</summary>
public sealed record FontOverride(Font? Font, float RelativeSize = 1)
{
    public TextMaterial? NormalMaterial { get; init; } = TextMaterial.Normal;

    public TextMaterial? StrokedMaterial { get; init; } = TextMaterial.Stroked;

    public TextMaterial? UnderlinedMaterial { get; init; } = TextMaterial.Underlined;
}
