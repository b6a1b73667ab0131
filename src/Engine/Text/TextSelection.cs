/*
 * Draws the selection of a TextMesh as one rectangle between two caret positions, with the caret
 * on top. Position i lies before character i, and the number of characters marks the end. CaretX
 * turns a position into an x coordinate, and CaretIndexAt searches the other way by comparing the
 * results of CaretX.
 */
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Text;

/// <summary>Highlights the selected part of a text and draws the caret.</summary>
sealed class TextSelection : Graphic
{
    internal const float CaretWidth = 3;

    internal TextMesh TextMesh { get; set; } = null!;

    internal int AnchorIndex { get; set; }

    internal int CaretIndex { get; set; }

    internal bool ShowsCaret { get; set; }

    internal Color CaretColor { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        var white = Sprite.White.GetOrPaintRegion(quads.PixelsPerUnit);
        var (height, centerY) = (TextMesh.FontSize * 1.15f, TextMesh.RectTransform.Rect.Center.Y);
        var (anchorX, caretX) = (CaretX(AnchorIndex), CaretX(CaretIndex));
        if (anchorX != caretX)
            quads.Add(white,
                new Rect(MathF.Min(anchorX, caretX), centerY - height / 2, MathF.Abs(caretX - anchorX), height),
                Color);
        if (ShowsCaret)
            quads.Add(white, new Rect(caretX - CaretWidth / 2, centerY - height / 2, CaretWidth, height), CaretColor);
    }

    internal float CaretX(int caretIndex)
    {
        var characters = TextMesh.Layout.Characters;
        return characters.Length == 0 ? TextMesh.RectTransform.Rect.Min.X
            : caretIndex < characters.Length ? EdgeX(characters[caretIndex], isEnd: false)
            : EdgeX(characters[^1], isEnd: true);

        // A left-to-right character starts at Left and ends at Right; a right-to-left one starts
        // at Right and ends at Left.
        static float EdgeX(in TextCharacter character, bool isEnd) =>
            character.IsRightToLeft == isEnd ? character.Left : character.Right;
    }

    internal int CaretIndexAt(float x)
    {
        var nearest = 0;
        // At equal distance the later position wins. An empty text skips the loop and gives 0.
        for (var index = 1; index <= TextMesh.Layout.CharacterCount; index++)
            if (MathF.Abs(CaretX(index) - x) <= MathF.Abs(CaretX(nearest) - x))
                nearest = index;
        return nearest;
    }
}
