using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Paints the back of a card.</summary>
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
        // A card back belongs to no card set, so it gets a look of its own.
        var look = new CardSetLook(color.ToString(), color.Lighten(0.55f).ToString(), FigureColor: "#FFF6E0",
            back.ImageName);
        using var cardShape =
            Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(DetailedFaceLayout.CardArea, 30)));
        var patternArea = SKRect.Inflate(DetailedFaceLayout.CardArea, -20, -20);
        using var patternShape = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(patternArea, 18)));
        canvas.Stroke(cardShape, Skia.Ink, 9);
        canvas.FillWithGradient(cardShape, Skia.PaleCream, Skia.PaleCream.Darken(0.18f));
        canvas.Save();
        canvas.ClipPath(patternShape, antialias: false);
        Backdrop.PaintForCardBack(canvas, look, patternArea);
        canvas.Restore();
        canvas.Stroke(patternShape, Skia.Ink, 7);

        var center = new SKPoint(patternArea.MidX, patternArea.MidY);
        using var rays = Emblems.CreateStar(center, pointCount: 16, outerRadius: 138, innerRadius: 118);
        canvas.Stroke(rays, Skia.Ink, 14);
        canvas.FillWithGradient(rays, Skia.Gold.Lighten(0.4f), Skia.Gold.Darken(0.2f));
        using var medal = Skia.Path(builder => builder.AddCircle(center.X, center.Y, 104));
        canvas.Stroke(medal, Skia.Ink, 7);
        canvas.FillWithGradient(medal, color.Lighten(0.25f), color.Darken(0.35f));
        IconFigure.Paint(canvas, back.ImageName, SKRect.Create(center.X - 82, center.Y - 82, 164, 164), look);
    }
}
