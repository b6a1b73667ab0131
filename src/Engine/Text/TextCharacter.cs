namespace Korvu.Engine.Text;

/// <summary>
/// A character in a layout, without tags. If several characters form one glyph, only the first one is visible. Spaces
/// are invisible. The corners do not include the changes of effects.
/// </summary>
public struct TextCharacter
{
    public char Character;
    public bool IsVisible;

    /// <summary>The index in <see cref="TextLayout.Meshes"/> for the character's vertices.</summary>
    public int MaterialIndex;

    /// <summary>
    /// The index of the character's first vertex. The order is bottom left, top left, top right, bottom right.
    /// </summary>
    public int FirstVertex;

    public Vector3 BottomLeft;
    public Vector3 TopLeft;
    public Vector3 TopRight;
    public Vector3 BottomRight;

    public int Line;

    /// <summary>The horizontal range of the character, and its baseline.</summary>
    public float Left, Right, Baseline;

    /// <summary>Whether the character is read from right to left.</summary>
    public bool IsRightToLeft;

    internal Glyph? Glyph;
    internal bool Bold;
}
