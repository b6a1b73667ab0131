using Korvu.Engine.Canvases;

namespace Korvu.Engine.Text;

/// <summary>Highlights the selected part of a text and draws the caret.</summary>
sealed class TextSelection : Graphic
{
    internal TextMesh Text { get; set; } = null!;

    internal int From { get; set; }

    /// <summary>The index of the caret. It can be before <see cref="From"/>.</summary>
    internal int To { get; set; }

    internal bool ShowsCaret { get; set; }

    internal Color CaretColor { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        var white = Sprite.White.GetRegion(quads.PixelsPerUnit);
        var (height, centerY) = (Text.Size * 1.15f, Text.RectTransform.Rect.Center.Y);
        var (from, to) = (CaretX(From), CaretX(To));
        if (from != to)
            quads.Add(white, new Rect(MathF.Min(from, to), centerY - height / 2, MathF.Abs(to - from), height), Color);
        if (ShowsCaret)
            quads.Add(white, new Rect(to - 1.5f, centerY - height / 2, 3, height), CaretColor);
    }

    /// <summary>The horizontal position of the caret before a character, or after the last one.</summary>
    internal float CaretX(int index)
    {
        var characters = Text.Layout.Characters;
        return characters.Length == 0 ? Text.RectTransform.Rect.Min.X
            : index < characters.Length ? Side(characters[index], isEnd: false)
            : Side(characters[^1], isEnd: true);

        static float Side(in TextCharacter character, bool isEnd) =>
            character.IsRightToLeft == isEnd ? character.Left : character.Right;
    }

    internal int IndexAt(float x)
    {
        var nearest = 0;
        for (var index = 1; index <= Text.Layout.CharacterCount; index++)
            if (MathF.Abs(CaretX(index) - x) <= MathF.Abs(CaretX(nearest) - x))
                nearest = index;
        return nearest;
    }
}
