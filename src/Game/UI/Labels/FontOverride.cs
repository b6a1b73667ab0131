using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>The font that all labels of one font type use in one language.</summary>
public sealed record FontOverride(Font? Font, float SizeFactor = 1)
{
    public TextMaterial? NormalMaterial { get; init; } = TextMaterial.Normal;

    public TextMaterial? StrokedMaterial { get; init; } = TextMaterial.Stroked;

    public TextMaterial? UnderlinedMaterial { get; init; } = TextMaterial.Underlined;
}
