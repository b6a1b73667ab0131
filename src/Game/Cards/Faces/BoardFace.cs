using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>A fighter on a round stand, as it looks on the board.</summary>
static class BoardFace
{
    const float StandRadiusX = 104, StandRadiusY = 40, StandThickness = 20;

    const float PictureScale = 0.72f;

    static readonly SKColor Steel = new(150, 156, 178);

    static SKPoint Feet => new(BoardFaceLayout.Width / 2, BoardFaceLayout.FeetFromTop);

    static SKPoint PictureCenter => new(Feet.X, Feet.Y + 10 - CardArt.CenterToFeetDistance * PictureScale);

    public static void Paint(SKCanvas canvas, CardFace face)
    {
        if (face.IsLegendary)
            PaintStar(canvas);
        PaintStand(canvas, face);
        if (HasShield(face))
            PaintShield(canvas, face);
        if (CardArt.GetForeground(face.CardId) is { } picture)
            CardArt.Paint(canvas, picture, PictureCenter, PictureScale);
        else if (face.Icon.Length > 0)
            IconFigure.Paint(canvas, face.Icon, SKRect.Create(Feet.X - 120, Feet.Y - 232, 240, 240), face.CardSetLook);
    }

    public static void PaintGlow(SKCanvas canvas, CardFace face)
    {
        using var glowPaint = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 18,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7),
        };
        var stand = new SKRect(Feet.X - StandRadiusX, Feet.Y - StandRadiusY, Feet.X + StandRadiusX,
            Feet.Y + StandRadiusY + StandThickness);
        canvas.DrawOval(stand, glowPaint);
        if (HasShield(face))
        {
            using var shield = CreateShield(inset: 0);
            glowPaint.StrokeWidth = 44;
            canvas.DrawPath(shield, glowPaint);
        }
        if (CardArt.GetForeground(face.CardId) is not { } picture)
            return;
        using var whiteFilter = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn);
        using var silhouetteFilter = SKImageFilter.CreateColorFilter(whiteFilter);
        foreach (var (radius, blur) in new[] { (13, 7f), (9, 1.2f) })
        {
            using var dilateFilter = SKImageFilter.CreateDilate(radius, radius, silhouetteFilter);
            using var blurFilter = SKImageFilter.CreateBlur(blur, blur, dilateFilter);
            using var paint = new SKPaint { ImageFilter = blurFilter };
            canvas.SaveLayer(paint);
            CardArt.Paint(canvas, picture, PictureCenter, PictureScale);
            canvas.Restore();
        }
    }

    static void PaintStand(SKCanvas canvas, CardFace face)
    {
        var isTough = face.FighterFrame is OverrideFrame.Tough or OverrideFrame.ToughGuardian;
        var color = face.IsGold ? Skia.Gold : isTough ? Steel : SKColor.Parse(face.CardSetLook.FrameColor);
        using (var shadow = new SKPaint
        {
            IsAntialias = true, Color = Skia.Ink.WithOpacity(0.4f),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9),
        })
            canvas.DrawOval(Feet.X + 12, Feet.Y + StandThickness + 10, StandRadiusX + 4, StandRadiusY, shadow);
        using var side = Skia.Path(builder =>
        {
            builder.MoveTo(Feet.X - StandRadiusX, Feet.Y);
            builder.LineTo(Feet.X - StandRadiusX - 5, Feet.Y + StandThickness);
            builder.ArcTo(new SKRect(Feet.X - StandRadiusX - 5, Feet.Y + StandThickness - StandRadiusY,
                Feet.X + StandRadiusX + 5, Feet.Y + StandThickness + StandRadiusY), 180, -180, false);
            builder.LineTo(Feet.X + StandRadiusX, Feet.Y);
            builder.Close();
        });
        canvas.Stroke(side, Skia.Ink, 12);
        canvas.FillWithGradient(side, color.Darken(0.3f), color.Darken(0.62f));
        using (var outline = CreateDisc(scale: 1))
            canvas.Stroke(outline, Skia.Ink, 7);
        PaintDisc(1, color.Lighten(0.1f));
        PaintDisc(0.9f, Skia.Gold.Lighten(0.2f));
        PaintDisc(0.79f, color.Lighten(0.3f));
        if (!isTough)
            return;
        for (var i = 0; i < 9; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.PI * (i + 0.5f) / 9);
            using var rivet = Skia.Path(builder =>
                builder.AddCircle(Feet.X - cosine * StandRadiusX,
                    Feet.Y + StandThickness * 0.6f + sine * StandRadiusY, 5.5f));
            canvas.Stroke(rivet, Skia.Ink, 4);
            canvas.Fill(rivet, new SKColor(240, 244, 255));
        }

        static SKPath CreateDisc(float scale) => Skia.Path(builder => builder.AddOval(new SKRect(
            Feet.X - StandRadiusX * scale, Feet.Y - StandRadiusY * scale, Feet.X + StandRadiusX * scale,
            Feet.Y + StandRadiusY * scale)));

        void PaintDisc(float scale, SKColor discColor)
        {
            using var disc = CreateDisc(scale);
            canvas.FillWithGradient(disc, discColor.Lighten(0.15f), discColor.Darken(0.08f));
        }
    }

    static void PaintShield(SKCanvas canvas, CardFace face)
    {
        foreach (var (inset, outlineWidth, topColor, bottomColor) in new[]
        {
            (0f, 13f, Skia.Gold.Lighten(0.45f), new SKColor(206, 132, 46)),
            (16f, 6f, new SKColor(242, 246, 255), face.FighterFrame == OverrideFrame.ToughGuardian ? Steel
                : new SKColor(157, 178, 220)),
        })
        {
            using var shield = CreateShield(inset);
            canvas.Stroke(shield, Skia.Ink, outlineWidth);
            canvas.FillWithGradient(shield, topColor, bottomColor);
        }
    }

    static bool HasShield(CardFace face) => face.FighterFrame is OverrideFrame.Guardian or OverrideFrame.ToughGuardian;

    static SKPath CreateShield(float inset)
    {
        var area = new SKRect(44 + inset, 70 + inset, BoardFaceLayout.Width - 44 - inset, Feet.Y + 6 - inset * 1.3f);
        return Skia.Path(builder =>
        {
            builder.MoveTo(area.Left, area.Top + 20);
            builder.QuadTo(new(area.MidX, area.Top - 22), new(area.Right, area.Top + 20));
            builder.CubicTo(new(area.Right + 6, area.MidY + 30), new(area.MidX + 70, area.Bottom - 20),
                new(area.MidX, area.Bottom));
            builder.CubicTo(new(area.MidX - 70, area.Bottom - 20), new(area.Left - 6, area.MidY + 30),
                new(area.Left, area.Top + 20));
            builder.Close();
        });
    }

    static void PaintStar(SKCanvas canvas)
    {
        using var star = Emblems.CreateStar(
            new(Feet.X, Feet.Y - 150), pointCount: 14, outerRadius: 168, innerRadius: 138);
        canvas.Stroke(star, Skia.Ink, 10);
        canvas.FillWithGradient(star, Skia.Gold.Lighten(0.55f), Skia.Gold.Darken(0.2f));
    }
}
