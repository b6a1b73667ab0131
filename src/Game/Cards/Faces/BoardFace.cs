using Korvu.Game.UI.Materials;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>A fighter on the board: its picture in a frame whose shape tells what protects it.</summary>
static class BoardFace
{
    public static void Paint(SKCanvas canvas, CardFace face)
    {
        var frame = SKColor.Parse(face.Look.Frame);
        var metal = face.IsGold ? Brush.Gold : frame;
        var isTough = face.Frame is OverrideFrame.Tough or OverrideFrame.ToughGuardian;
        using var outer = Shape(face.Frame, BoardLayout.Edge, 0);
        using var window = Shape(face.Frame, BoardLayout.Edge, isTough ? 22 : 15);

        if (face.IsLegendary)
            Crest(canvas);
        canvas.Stroke(outer, Brush.Ink, 12);
        if (isTough)
            metal = face.IsGold ? Brush.Gold.Shade(0.12f) : new SKColor(150, 156, 178);
        canvas.Fill(outer, metal.Light(0.45f), metal.Shade(0.34f));
        canvas.Save();
        canvas.ClipPath(window, antialias: false);
        Backdrop.Paint(canvas, face, BoardLayout.Edge);
        canvas.Restore();
        canvas.Stroke(window, Brush.Ink, 7);
        if (isTough)
            Rivets(canvas, face.Frame);

        var area = BoardLayout.Edge;
        area.Inflate(-22, -34);
        if (face.Figure.Length > 0)
            Figure.Paint(canvas, face.Figure, area, face.Look);
    }

    /// <summary>An egg, or a shield for those who guard the others.</summary>
    static SKPath Shape(OverrideFrame frame, SKRect area, float inset) => Brush.Path(builder =>
    {
        area.Inflate(-inset, -inset);
        if (frame is not (OverrideFrame.Guardian or OverrideFrame.ToughGuardian))
        {
            builder.AddOval(area);
            return;
        }
        builder.MoveTo(area.Left, area.Top + 26);
        builder.QuadTo(new(area.Left + area.Width * 0.28f, area.Top + 22), new(area.MidX, area.Top));
        builder.QuadTo(new(area.Right - area.Width * 0.28f, area.Top + 22), new(area.Right, area.Top + 26));
        builder.CubicTo(new(area.Right + 6, area.Top + area.Height * 0.62f),
            new(area.Right - area.Width * 0.1f, area.Bottom - area.Height * 0.14f), new(area.MidX, area.Bottom + 6));
        builder.CubicTo(new(area.Left + area.Width * 0.1f, area.Bottom - area.Height * 0.14f),
            new(area.Left - 6, area.Top + area.Height * 0.62f), new(area.Left, area.Top + 26));
        builder.Close();
    });

    static void Rivets(SKCanvas canvas, OverrideFrame frame)
    {
        using var line = Shape(frame, BoardLayout.Edge, 11);
        using var measure = new SKPathMeasure(line);
        const int count = 14;
        for (var i = 0; i < count; i++)
        {
            var at = measure.GetPosition(measure.Length * (i + 0.5f) / count);
            using var rivet = Brush.Path(builder => builder.AddCircle(at.X, at.Y, 7));
            canvas.Stroke(rivet, Brush.Ink, 5);
            canvas.Fill(rivet, new SKColor(240, 244, 255), new SKColor(140, 146, 170));
        }
    }

    /// <summary>Legendary fighters shine.</summary>
    static void Crest(SKCanvas canvas)
    {
        var (center, reach) = (new SKPoint(BoardLayout.Edge.MidX, BoardLayout.Edge.MidY), BoardLayout.Edge.Height / 2);
        using var star = Emblems.Star(center, 18, reach * 1.13f, reach * 0.98f);
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Scale(BoardLayout.Edge.Width / BoardLayout.Edge.Height, 1, center.X, center.Y);
        canvas.Stroke(star, Brush.Ink, 12);
        canvas.Fill(star, Brush.Gold.Light(0.5f), Brush.Gold.Shade(0.25f));
    }
}
