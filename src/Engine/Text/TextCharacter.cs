namespace Korvu.Engine.Text;

/// <summary>
/// A laid-out character, tags not counted. Of characters that join into one sign the first is visible and carries it;
/// blanks are invisible. The corners are where the layout put them, whatever an effect has done to the vertices since.
/// </summary>
public struct TextCharacter
{
    public char Character;
    public bool IsVisible;

    /// <summary>Which of <see cref="TextLayout.Meshes"/> holds the character's vertices.</summary>
    public int MaterialIndex;

    /// <summary>The first of its four vertices: bottom left, top left, top right, bottom right.</summary>
    public int FirstVertex;

    public Vector3 BottomLeft;
    public Vector3 TopLeft;
    public Vector3 TopRight;
    public Vector3 BottomRight;

    public int Line;

    /// <summary>The stretch of the baseline that the character takes.</summary>
    public float Left, Right, Baseline;

    /// <summary>Whether it is read from its right side on.</summary>
    public bool IsFromRight;

    internal Glyph? Glyph;
    internal bool Bold;
}
