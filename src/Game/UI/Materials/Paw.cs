using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A paw that lies on an edge, seen from the front.</summary>
sealed record Paw(Color Fur) : Artwork
{
    public override Vector4 Overhang => new(14);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var fur = Fur.ToSkia();
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / 88);
        using var paw = Craft.Round(Craft.Box(-38, -26, 76, 52), 26);
        SKPath[] toes = [Toe(-23), Toe(0), Toe(23)];
        foreach (var toe in toes)
        {
            canvas.Cast(toe, 8);
            canvas.Stroke(toe, Craft.Ink, 10);
        }
        canvas.Stroke(paw, Craft.Ink, 10);
        canvas.Fill(paw, fur.Light(0.35f), fur);
        foreach (var toe in toes)
        {
            canvas.Stroke(toe, Craft.Ink.Fade(0.8f), 4);
            canvas.Fill(toe, fur.Light(0.3f), fur.Shade(0.12f));
            canvas.Edges(toe, 4, SKColors.White.Fade(0.6f), fur.Shade(0.4f).Fade(0.5f));
            toe.Dispose();
        }
        using var top = Brush.Path(static path => path.AddOval(Craft.Box(-34, -23, 68, 32)));
        canvas.Fill(top, fur.Light(0.35f), fur.Light(0.2f));

        static SKPath Toe(float x) => Brush.Path(path => path.AddOval(Craft.Box(x - 16, -2, 32, 36)));
    }
}
