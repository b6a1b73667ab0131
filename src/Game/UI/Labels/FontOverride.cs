using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>The font that replaces the original one in all labels of one font type in one language.</summary>
/// <param name="Font">If null, the font of another type is used.</param>
public sealed record FontOverride(Font? Font, float SizeFactor = 1)
{
    public TextMaterial? NormalMaterial { get; init; } = TextMaterial.Normal;

    public TextMaterial? StrokedMaterial { get; init; } = TextMaterial.Stroked;

    public TextMaterial? UnderlinedMaterial { get; init; } = TextMaterial.Underlined;
}
