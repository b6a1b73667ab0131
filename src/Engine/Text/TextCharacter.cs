namespace Korvu.Engine.Text;

/// <summary>A character and its position in a text.</summary>
public struct TextCharacter
{
    public char Character;

    /// <summary>False for a space. If several characters form one glyph, only the first of them has it.</summary>
    public bool HasGlyph;

    /// <summary>An index in <see cref="TextLayout.Meshes"/>.</summary>
    public int MeshIndex;

    /// <summary>The glyph has four vertices: bottom left, top left, top right and bottom right.</summary>
    public int FirstVertexIndex;

    // The corners of the glyph before effects move its vertices.
    public Vector3 BottomLeft;
    public Vector3 TopLeft;
    public Vector3 TopRight;
    public Vector3 BottomRight;

    public int LineIndex;

    /// <summary>The edges of the space that the character takes up in its line.</summary>
    public float Left, Right;

    public float Baseline;

    public bool IsRightToLeft;

    internal GlyphShape? Glyph;
    internal bool Bold;
}
