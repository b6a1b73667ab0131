namespace Korvu.Engine.Text;

/// <summary>
/// The outline and the underline of a text. The outline's width and offset are relative to the font size.
/// </summary>
public sealed record TextMaterial
{
    public static TextMaterial Normal { get; } = new();

    public static TextMaterial Stroked { get; } = new()
    {
        OutlineWidth = 0.12f, OutlineOffset = new Vector2(0, -0.025f),
    };

    public static TextMaterial Underlined { get; } = new() { IsUnderlined = true };

    /// <summary>The width of the outline, or 0 for none. The maximum is about 0.14.</summary>
    public float OutlineWidth { get; init; }

    public Color OutlineColor { get; init; } = Color.Ink;

    /// <summary>Moves the outline relative to the letters. A slight offset downwards gives them some depth.</summary>
    public Vector2 OutlineOffset { get; init; }

    public bool IsUnderlined { get; init; }
}
