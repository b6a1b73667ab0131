using Korvu.Engine.Canvases;

namespace Korvu.Engine.Text;

/// <summary>Highlights the selected part of a text and draws the caret.</summary>
sealed class TextSelection : Graphic
{
    internal const float CaretWidth = 3;

    internal TextMesh Text { get; set; } = null!;

    internal int From { get; set; }

    /// <summary>The index of the caret. It is before <see cref="From"/> if the player selects backwards.</summary>
    internal int To { get; set; }

    internal bool ShowsCaret { get; set; }

    internal Color CaretColor { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        var white = Sprite.White.GetRegion(quads.PixelsPerUnit);
        var (height, centerY) = (Text.Size * 1.15f, Text.RectTransform.Rect.Center.Y);
        var (fromX, caretX) = (CaretX(From), CaretX(To));
        if (fromX != caretX)
            quads.Add(white,
                new Rect(MathF.Min(fromX, caretX), centerY - height / 2, MathF.Abs(caretX - fromX), height), Color);
        if (ShowsCaret)
            quads.Add(white, new Rect(caretX - CaretWidth / 2, centerY - height / 2, CaretWidth, height), CaretColor);
    }

    /// <summary>The horizontal position of the caret before a character, or after the last one.</summary>
    internal float CaretX(int index)
    {
        var characters = Text.Layout.Characters;
        return characters.Length == 0 ? Text.RectTransform.Rect.Min.X
            : index < characters.Length ? EdgeX(characters[index], isEnd: false)
            : EdgeX(characters[^1], isEnd: true);

        static float EdgeX(in TextCharacter character, bool isEnd) =>
            character.IsRightToLeft == isEnd ? character.Left : character.Right;
    }

    internal int CaretIndexAt(float x)
    {
        var nearest = 0;
        for (var index = 1; index <= Text.Layout.CharacterCount; index++)
            if (MathF.Abs(CaretX(index) - x) <= MathF.Abs(CaretX(nearest) - x))
                nearest = index;
        return nearest;
    }
}
