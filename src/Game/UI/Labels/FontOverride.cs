using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>Replaces the font of a label. Each language has one FontOverride for each font type.</summary>
/// <param name="Font">If null, the language's first font that is not null is used.</param>
public sealed record FontOverride(Font? Font, float SizeFactor = 1)
{
    public TextMaterial? NormalMaterial { get; init; } = TextMaterial.Normal;

    public TextMaterial? StrokedMaterial { get; init; } = TextMaterial.Stroked;

    public TextMaterial? UnderlinedMaterial { get; init; } = TextMaterial.Underlined;
}
