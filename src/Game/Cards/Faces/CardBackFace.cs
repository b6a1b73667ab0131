using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>The back of a card: a medal with a symbol, on a pattern of the same symbol.</summary>
static class CardBackFace
{
    static readonly SKColor[] Colors =
    [
        new(226, 84, 62), new(46, 98, 190), new(180, 98, 52), new(24, 138, 132), new(206, 148, 24), new(92, 150, 62),
        new(180, 46, 66), new(232, 128, 42), new(122, 58, 168), new(142, 92, 60), new(52, 48, 66), new(64, 132, 108),
        new(98, 84, 200), new(86, 112, 176), new(44, 62, 112), new(126, 116, 132), new(200, 154, 30),
    ];

    public static void Paint(SKCanvas canvas, LocalCardBackData back)
    {
        var color = Colors[back.id % Colors.Length];
        var look = new CardSetLook(color.ToString(), color.Lighten(0.55f).ToString(), "#FFF6E0", back.ImageName);
        using var outer = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(HandFaceLayout.CardArea, 30)));
        var innerArea = SKRect.Inflate(HandFaceLayout.CardArea, -20, -20);
        using var inner = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(innerArea, 18)));
        canvas.Stroke(outer, Skia.Ink, 9);
        canvas.Fill(outer, Skia.PaleCream, Skia.PaleCream.Darken(0.18f));
        canvas.Save();
        canvas.ClipPath(inner, antialias: false);
        Backdrop.PaintPattern(canvas, look, innerArea);
        canvas.Restore();
        canvas.Stroke(inner, Skia.Ink, 7);

        var center = new SKPoint(innerArea.MidX, innerArea.MidY);
        using var rays = Emblems.CreateStar(center, 16, 138, 118);
        canvas.Stroke(rays, Skia.Ink, 14);
        canvas.Fill(rays, Skia.Gold.Lighten(0.4f), Skia.Gold.Darken(0.2f));
        using var medal = Skia.Path(builder => builder.AddCircle(center.X, center.Y, 104));
        canvas.Stroke(medal, Skia.Ink, 7);
        canvas.Fill(medal, color.Lighten(0.25f), color.Darken(0.35f));
        Figure.Paint(canvas, back.ImageName, SKRect.Create(center.X - 82, center.Y - 82, 164, 164), look);
    }
}
