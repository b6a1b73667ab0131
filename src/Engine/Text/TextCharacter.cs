namespace Korvu.Engine.Text;

/// <summary>A character and its position in a text.</summary>
public struct TextCharacter
{
    public char Character;

    /// <summary>False for spaces. If several characters form one glyph, it is true only for the first one.</summary>
    public bool IsVisible;

    /// <summary>The index of the character's mesh in <see cref="TextLayout.Meshes"/>.</summary>
    public int MeshIndex;

    /// <summary>
    /// The index of the first of the character's four vertices: bottom left, top left, top right, bottom right.
    /// </summary>
    public int FirstVertex;

    // The corners of the glyph's picture, before effects move the vertices.
    public Vector3 BottomLeft;
    public Vector3 TopLeft;
    public Vector3 TopRight;
    public Vector3 BottomRight;

    public int LineIndex;

    /// <summary>The horizontal range of the character, and its baseline.</summary>
    public float Left, Right, Baseline;

    public bool IsRightToLeft;

    internal Glyph? Glyph;
    internal bool Bold;
}
