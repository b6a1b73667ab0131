namespace Korvu.Engine.Text;

/// <summary>The vertices of the characters that a text shows in one font, four per character.</summary>
public sealed class TextVertices
{
    internal TextVertices(Font font) => Font = font;

    public Font Font { get; internal set; }

    public Vector3[] Positions { get; private set; } = [];

    public Color32[] Colors { get; private set; } = [];

    /// <summary>The number of vertices. The arrays can be longer.</summary>
    public int Count { get; internal set; }

    internal int Add(in TextCharacter character, Color32 color)
    {
        if (Count + 4 > Positions.Length)
        {
            var capacity = Math.Max(32, Positions.Length * 2);
            (var positions, var colors) = (Positions, Colors);
            Array.Resize(ref positions, capacity);
            Array.Resize(ref colors, capacity);
            (Positions, Colors) = (positions, colors);
        }
        var firstVertex = Count;
        Positions[firstVertex] = character.BottomLeft;
        Positions[firstVertex + 1] = character.TopLeft;
        Positions[firstVertex + 2] = character.TopRight;
        Positions[firstVertex + 3] = character.BottomRight;
        Colors.AsSpan(firstVertex, 4).Fill(color);
        Count += 4;
        return firstVertex;
    }
}
