namespace Korvu.Engine.Text;

/// <summary>The outline and the underline of a text.</summary>
public sealed record TextMaterial
{
    public static TextMaterial Normal { get; } = new();

    public static TextMaterial Stroked { get; } = new()
    {
        OutlineWidthInEm = 0.12f, OutlineOffsetInEm = new Vector2(0, -0.025f),
    };

    public static TextMaterial Underlined { get; } = new() { IsUnderlined = true };

    /// <summary>Outlines wider than about 0.14 are cut off.</summary>
    public float OutlineWidthInEm { get; init; }

    public Color OutlineColor { get; init; } = Color.Ink;

    public Vector2 OutlineOffsetInEm { get; init; }

    public bool IsUnderlined { get; init; }
}
