using Korvu.Engine.Canvases;

namespace Korvu.Engine.Text;

/// <summary>The marked stretch of a text and the caret at its end.</summary>
sealed class TextSelection : Graphic
{
    internal TextMesh Text { get; set; } = null!;

    internal int From { get; set; }

    internal int To { get; set; }

    internal bool ShowsCaret { get; set; }

    internal Color CaretColor { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        var white = Sprite.White.Region(quads.PixelsPerUnit);
        var (height, middle) = (Text.Size * 1.15f, Text.RectTransform.Rect.Center.Y);
        var (from, to) = (XAt(From), XAt(To));
        if (from != to)
            quads.Add(white, new Rect(MathF.Min(from, to), middle - height / 2, MathF.Abs(to - from), height), Color);
        if (ShowsCaret)
            quads.Add(white, new Rect(to - 1.5f, middle - height / 2, 3, height), CaretColor);
    }

    /// <summary>Where the caret stands before a character, or after the last one.</summary>
    internal float XAt(int index)
    {
        var characters = Text.Layout.Characters;
        return characters.Length == 0 ? Text.RectTransform.Rect.Min.X
            : index < characters.Length ? characters[index].Left
            : characters[^1].Right;
    }

    internal int IndexAt(float x)
    {
        var characters = Text.Layout.Characters;
        var index = 0;
        while (index < characters.Length && x > (characters[index].Left + characters[index].Right) / 2)
            index++;
        return index;
    }
}
