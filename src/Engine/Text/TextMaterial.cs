namespace Korvu.Engine.Text;

/// <summary>How the letters of a text are inked; many texts share one. Widths and offsets count in parts of the type size.</summary>
public sealed record TextMaterial
{
    public static TextMaterial Normal { get; } = new();

    public static TextMaterial Stroked { get; } = new() { OutlineWidth = 0.12f, OutlineOffset = new Vector2(0, -0.025f) };

    public static TextMaterial Underlined { get; } = new() { IsUnderlined = true };

    /// <summary>The ink around the letters, up to about 0.14; 0 for none.</summary>
    public float OutlineWidth { get; init; }

    public Color OutlineColor { get; init; } = Color.Ink;

    /// <summary>Moves the outline under the letters; a little downwards gives them a foot to stand on.</summary>
    public Vector2 OutlineOffset { get; init; }

    public bool IsUnderlined { get; init; }
}
