using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>One word in thick letters on an arc, with a gradient from top to bottom.</summary>
sealed record ArchedWord(string Text) : Artwork
{
    public Color TopColor { get; init; } = Color.Parse("#FFF9DC");

    public Color BottomColor { get; init; } = Color.Parse("#FFB62E");

    public Color RimColor { get; init; } = Color.Parse("#FF5A3C");

    public Color SideColor { get; init; } = Color.Parse("#C2262E");

    /// <summary>How far the ends of the arc hang down.</summary>
    public float Arch { get; init; } = 26;

    /// <summary>By how many degrees the letters are tilted, alternately to the left and to the right.</summary>
    public float Tilt { get; init; } = 2.5f;

    public override Vector4 Overhang => new(60);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // Hindi words stay straight, because a line joins their letters at the top.
        var canBend = Text.All(letter => letter < 0x0900);
        var format = new TextFormat(Font.ExtraBold, area.Height * (canBend ? 0.86f : 0.72f))
        {
            SmallestSize = 30, WordWrap = false, CharacterSpacing = 3,
        };
        var letters = new TextPainter().GetLetterShapes(Text, area, format);
        if (letters.Count == 0)
            return;
        var (left, right) = (letters[0].Bounds.Left, letters[^1].Bounds.Right);
        var scale = letters.Max(letter => letter.Bounds.Height) / 230;
        for (var i = 0; i < letters.Count; i++)
        {
            var bounds = letters[i].Bounds;
            var position = right > left ? (bounds.MidX - left) / (right - left) * 2 - 1 : 0;
            var angle = canBend ? position * Arch * 0.16f + (i % 2 == 0 ? -Tilt : Tilt) : 0;
            var offset = canBend ? position * position * Arch * scale : 0;
            letters[i] = Transform(letters[i], SKMatrix.CreateRotationDegrees(angle, bounds.MidX, bounds.MidY)
                .PostConcat(SKMatrix.CreateTranslation(0, offset)));
        }

        foreach (var letter in letters)
            canvas.DrawShadow(letter, 30 * scale, 0.55f);
        for (var depth = 20 * scale; depth >= 0; depth -= 20 * scale)
            StrokeLetters(Skia.Ink, 54, depth);
        for (var depth = 18 * scale; depth > 0; depth -= 2)
            StrokeLetters(SideColor.ToSkia(), 28, depth);
        StrokeLetters(RimColor.ToSkia(), 28, 0);
        foreach (var letter in letters)
        {
            canvas.Fill(letter, TopColor.ToSkia(), BottomColor.ToSkia());
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(letter, antialias: true);
            using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.WithOpacity(0.4f) };
            var bounds = letter.Bounds;
            canvas.DrawOval(bounds.MidX - bounds.Width * 0.1f, bounds.Top + bounds.Height * 0.08f, bounds.Width * 0.72f,
                bounds.Height * 0.36f, shine);
        }

        void StrokeLetters(SKColor color, float width, float depth)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(0, depth);
            foreach (var letter in letters)
                canvas.Stroke(letter, color, width * scale);
        }
    }

    static SKPath Transform(SKPath path, SKMatrix matrix) => Skia.Path(builder => builder.AddPath(path, matrix));
}
