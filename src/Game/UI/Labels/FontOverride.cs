using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <param name="Font">If null, another font of the language is used.</param>
public sealed record FontOverride(Font? Font, float SizeFactor = 1)
{
    public TextMaterial? NormalMaterial { get; init; } = TextMaterial.Normal;

    public TextMaterial? StrokedMaterial { get; init; } = TextMaterial.Stroked;

    public TextMaterial? UnderlinedMaterial { get; init; } = TextMaterial.Underlined;
}
