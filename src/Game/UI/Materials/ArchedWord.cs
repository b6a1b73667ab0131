/*
 * Paints a word as thick, glossy letters along an arch. Paint gets one path per letter, moves and
 * turns each path in place, and then paints the layers from back to front: shadow, ink, extrusion,
 * rim, and gradient with shine. The list of letters is shared with StrokeLetters, so the bending
 * has to be finished before the first layer is drawn.
 */
using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

sealed record ArchedWord(string Text) : Artwork
{
    public Color TopColor { get; init; } = Color.Parse("#FFF9DC");

    public Color BottomColor { get; init; } = Color.Parse("#FFB62E");

    public Color RimColor { get; init; } = Color.Parse("#FF5A3C");

    public Color ExtrusionColor { get; init; } = Color.Parse("#C2262E");

    /// <summary>
    /// How much lower the ends of the word lie than its middle. It also sets how far the letters
    /// fan out: 26 * 0.16 gives about 4 degrees at the ends, before LetterTilt is added.
    /// </summary>
    public float ArchHeight { get; init; } = 26;

    /// <summary>In degrees.</summary>
    public float LetterTilt { get; init; } = 2.5f;

    public override Vector4 Overhang => new(60);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        const char firstHindiLetter = '\u0900';
        // Hindi words stay straight, because a line joins their letters at the top.
        var canBend = Text.All(character => character < firstHindiLetter);
        var format = new TextFormat(Font.ExtraBold, area.Height * (canBend ? 0.86f : 0.72f))
        {
            SmallestFontSize = 30, WordWrap = false, CharacterSpacing = 3,
        };
        var letters = new TextPainter().GetLetterShapes(Text, area, format);
        if (letters.Count == 0)
            return;
        var (left, right) = (letters[0].Bounds.Left, letters[^1].Bounds.Right);
        // ArchHeight and the sizes below are for letters that are 230 high.
        var scale = letters.Max(letter => letter.Bounds.Height) / 230;
        for (var i = 0; i < letters.Count; i++)
        {
            var bounds = letters[i].Bounds;
            // Maps the letter's centre to a range from -1 at the left end to 1 at the right end.
            // With left 100, right 500 and a centre at 200 the result is -0.5. The check avoids a
            // division by zero for a word without width.
            var relativeX = right > left ? (bounds.MidX - left) / (right - left) * 2 - 1 : 0;
            var angle = canBend ? relativeX * ArchHeight * 0.16f + (i % 2 == 0 ? -LetterTilt : LetterTilt) : 0;
            // The square makes a parabola: 0 in the middle, and at -0.5 a quarter of the full
            // drop.
            var offsetY = canBend ? relativeX * relativeX * ArchHeight * scale : 0;
            // The letter turns around its own centre first and is lowered afterwards, so the
            // rotation does not shift it sideways.
            letters[i] = Transform(letters[i], SKMatrix.CreateRotationDegrees(angle, bounds.MidX, bounds.MidY)
                .PostConcat(SKMatrix.CreateTranslation(0, offsetY)));
        }

        foreach (var letter in letters)
            canvas.DrawShadow(letter, size: 30 * scale, strength: 0.55f);
        // Runs for two offsets, the lowest edge of the extrusion and the face itself, so that ink
        // surrounds both.
        for (var offsetY = 20 * scale; offsetY >= 0; offsetY -= 20 * scale)
            StrokeLetters(Skia.Ink, width: 54, offsetY);
        // Stacks copies from the lowest upwards in steps of 2, close enough to look solid. At
        // scale 1 these are nine copies, from 18 to 2.
        for (var offsetY = 18 * scale; offsetY > 0; offsetY -= 2)
            StrokeLetters(ExtrusionColor.ToSkia(), width: 28, offsetY);
        StrokeLetters(RimColor.ToSkia(), width: 28, offsetY: 0);
        foreach (var letter in letters)
        {
            canvas.FillWithGradient(letter, TopColor.ToSkia(), BottomColor.ToSkia());
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(letter, antialias: true);
            using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.WithOpacity(0.4f) };
            var bounds = letter.Bounds;
            canvas.DrawOval(bounds.MidX - bounds.Width * 0.1f, bounds.Top + bounds.Height * 0.08f, bounds.Width * 0.72f,
                bounds.Height * 0.36f, shine);
        }

        // Strokes one layer for the whole word, so that a letter's ink does not cover the rim of
        // its neighbour.
        void StrokeLetters(SKColor color, float width, float offsetY)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(0, offsetY);
            foreach (var letter in letters)
                canvas.Stroke(letter, color, width * scale);
        }
    }

    static SKPath Transform(SKPath path, SKMatrix matrix) => Skia.Path(builder => builder.AddPath(path, matrix));
}
