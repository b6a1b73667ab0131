using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Paints the background of a card's picture or of a card's back.</summary>
static class Backdrop
{
    static readonly SKColor GoldenLight = new(255, 226, 120);

    static readonly ConcurrentDictionary<(string IconName, int Size), SKBitmap> Tiles = [];

    public static void PaintForCardBack(SKCanvas canvas, CardSetLook look, SKRect area)
    {
        PaintLight(canvas, SKColor.Parse(look.FrameColor), SKColor.Parse(look.GlowColor), area,
            new(area.MidX, area.MidY), area.Height * 0.62f);
        PaintRepeatedIcon(canvas, look, area, opacity: 0.2f);
    }

    public static void Paint(SKCanvas canvas, CardFace face, SKRect area)
    {
        var random = new Random(face.CardId * 7919);
        var (frameColor, glowColor) =
            (SKColor.Parse(face.CardSetLook.FrameColor), SKColor.Parse(face.CardSetLook.GlowColor));
        var lightCenter = new SKPoint(area.MidX + random.Next(-34, 35), area.MidY + random.Next(-30, 11));

        PaintLight(canvas, frameColor, glowColor, area, lightCenter, area.Width * 0.72f);
        if (face.IsGold || face.IsLegendary)
        {
            canvas.DrawRays(area.MidX, area.MidY, area.Width * 0.8f, GoldenLight,
                rayCount: 11, strength: 1, endStrength: 0.6f);
            canvas.DrawGlow(area.MidX, area.MidY, area.Width * 0.42f, GoldenLight, strength: 0.9f);
        }
        canvas.DrawIcon(face.CardSetLook.Icon,
            new(area.MidX + random.Next(-50, 51), area.MidY - 20 + random.Next(-20, 21)),
            area.Width * (0.82f + random.NextSingle() * 0.24f),
            glowColor.Lighten(0.5f).WithOpacity(0.34f), degrees: random.Next(-24, 25));
        PaintBeams(canvas, area, glowColor.Lighten(0.8f), random);
        PaintLightSpots(canvas, area, glowColor.Lighten(0.75f), random);
        if (face.Type == CardTypesEnum.Fighter)
            PaintStage(canvas, area, frameColor, glowColor, random);
        PaintSparkles(canvas, area, glowColor.Lighten(0.8f), count: 3 * (int)face.Rarity, random);
    }

    /// <summary>Gradients are slow, so the light is painted small and then enlarged.</summary>
    static void PaintLight(SKCanvas canvas, SKColor frameColor, SKColor glowColor, SKRect area, SKPoint center,
        float radius)
    {
        const int shrinkFactor = 6;
        using var smallBitmap = new SKBitmap(
            new SKImageInfo((int)area.Width / shrinkFactor, (int)area.Height / shrinkFactor,
                SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var smallCanvas = new SKCanvas(smallBitmap))
        {
            smallCanvas.Scale(1f / shrinkFactor);
            smallCanvas.Translate(-area.Left, -area.Top);
            using var light = SKShader.CreateRadialGradient(center, radius,
                [glowColor.Lighten(0.45f), glowColor, glowColor.Mix(frameColor, 0.62f), frameColor.Darken(0.42f)],
                [0, 0.24f, 0.62f, 1],
                SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light };
            smallCanvas.DrawRect(area, paint);
        }
        canvas.DrawBitmap(smallBitmap, area, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>
    /// Fills the area with copies of a tile that has two icons. This is much faster than painting every icon.
    /// </summary>
    static void PaintRepeatedIcon(SKCanvas canvas, CardSetLook look, SKRect area, float opacity)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        var matrix = canvas.TotalMatrix;
        var tile = Tiles.GetOrAdd((look.Icon, (int)(62 * matrix.ScaleX)), PaintTile);
        var pixelArea = matrix.MapRect(area);
        canvas.ResetMatrix();
        using var paint = new SKPaint { Color = Skia.Ink.WithOpacity(opacity) };
        for (var y = MathF.Floor(pixelArea.Top); y < pixelArea.Bottom; y += tile.Height)
            for (var x = MathF.Floor(pixelArea.Left); x < pixelArea.Right; x += tile.Width)
                canvas.DrawBitmap(tile, x, y, default(SKSamplingOptions), paint);
    }

    static SKBitmap PaintTile((string IconName, int Size) key)
    {
        var tile = new SKBitmap(new SKImageInfo(key.Size, key.Size, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var tileCanvas = new SKCanvas(tile);
        tileCanvas.Clear();
        foreach (var position in (ReadOnlySpan<float>)[0.25f, 0.75f])
            tileCanvas.DrawIcon(key.IconName, new(key.Size * position, key.Size * position),
                key.Size * 0.46f, Skia.Ink, degrees: -12);
        return tile;
    }

    static void PaintBeams(SKCanvas canvas, SKRect area, SKColor color, Random random)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var topX = area.MidX + side * area.Width * (0.2f + random.NextSingle() * 0.3f);
            var bottomX = area.MidX - side * area.Width * (random.NextSingle() * 0.3f);
            var halfWidth = area.Width * (0.14f + random.NextSingle() * 0.1f);
            using var beam = Skia.Path(path =>
            {
                path.MoveTo(topX - 14, area.Top);
                path.LineTo(topX + 14, area.Top);
                path.LineTo(bottomX + halfWidth, area.Bottom);
                path.LineTo(bottomX - halfWidth, area.Bottom);
                path.Close();
            });
            canvas.Fill(beam, color.WithOpacity(0.12f));
        }
    }

    static void PaintLightSpots(SKCanvas canvas, SKRect area, SKColor color, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 13; i++)
        {
            var (x, y, radius) =
                (area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height * 0.8f,
                    area.Width * (0.015f + random.NextSingle() * 0.055f));
            paint.Color = color.WithOpacity(0.1f + random.NextSingle() * 0.16f);
            canvas.DrawCircle(x, y, radius, paint);
            canvas.DrawCircle(x, y, radius * 0.72f, paint);
        }
    }

    static void PaintStage(SKCanvas canvas, SKRect area, SKColor frameColor, SKColor glowColor, Random random)
    {
        var (height, centerX) = (area.Height * (0.2f + random.NextSingle() * 0.07f), area.MidX + random.Next(-40, 41));
        foreach (var (scale, topColor, bottomColor) in new[]
        {
            (1.3f, frameColor.Mix(glowColor, 0.35f), frameColor.Darken(0.4f)),
            (0.92f, glowColor.Mix(frameColor, 0.25f), frameColor.Mix(glowColor, 0.2f)),
        })
        {
            using var floor =
                Skia.Path(path =>
                    path.AddOval(new SKRect(centerX - area.Width * scale * 0.6f, area.Bottom - height * scale,
                        centerX + area.Width * scale * 0.6f, area.Bottom + height * scale)));
            canvas.FillWithGradient(floor, topColor, bottomColor);
        }
    }

    static void PaintSparkles(SKCanvas canvas, SKRect area, SKColor color, int count, Random random)
    {
        using var path = Skia.Path(builder =>
        {
            for (var i = 0; i < count; i++)
            {
                var (x, y) =
                    (area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height * 0.8f);
                var size = 4 + random.NextSingle() * 8;
                builder.MoveTo(x, y - size);
                builder.QuadTo(new(x, y), new(x + size * 0.7f, y));
                builder.QuadTo(new(x, y), new(x, y + size));
                builder.QuadTo(new(x, y), new(x - size * 0.7f, y));
                builder.QuadTo(new(x, y), new(x, y - size));
            }
        });
        canvas.Fill(path, color.WithOpacity(0.95f));
    }
}
