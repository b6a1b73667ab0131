using SkiaSharp;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>A picture of an arm with a paw, which points down. The toes touch the lower edge of the picture.</summary>
sealed record PointingPaw : Artwork
{
    public static readonly Vector2 Size = new(150, 250);

    public override Vector4 Overhang => new(24);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (fur, shade) = (Skia.Hex("#FFF6E2"), Skia.Hex("#E8CFA8"));
        using var canvasState = new SKAutoCanvasRestore(canvas);
        canvas.Translate(area.MidX, area.Bottom);
        canvas.Scale(area.Width / Size.X);
        using var arm = Skia.RoundRect(Skia.Rect(-34, -250, 68, 180), 34);
        using var palm = Skia.RoundRect(Skia.Rect(-62, -124, 124, 104), 52);
        SKPath[] toes = [Toe(-40, -24), Toe(0, -34), Toe(40, -24)];
        SKPath[] parts = [arm, palm, .. toes];
        foreach (var part in parts)
            canvas.DrawShadow(part, 10, 0.3f);
        foreach (var part in parts)
            canvas.Stroke(part, Skia.Ink, 14);
        foreach (var part in parts)
            canvas.Fill(part, fur, shade);
        foreach (var toe in toes)
        {
            canvas.Stroke(toe, Skia.Ink.WithOpacity(0.75f), 5);
            canvas.Fill(toe, fur.Lighten(0.5f), fur);
            toe.Dispose();
        }
        using var highlight = Skia.RoundRect(Skia.Rect(-52, -114, 104, 66), 33);
        canvas.Fill(highlight, fur.Lighten(0.4f), fur);

        static SKPath Toe(float x, float y) => Skia.Path(path => path.AddOval(Skia.Rect(x - 24, y - 22, 48, 56)));
    }
}
