using Korvu.Game.UI.Materials;
using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// What stands behind a figure: the light of its set, a wallpaper of its motif, and a stage that tells fighters, spells and weapons
/// apart. The card's number decides the rest, so that no two pictures are the same.
/// </summary>
static class Backdrop
{
    static readonly ConcurrentDictionary<(string Motif, int Size), SKBitmap> Tiles = [];

    /// <summary>Only the light and the wallpaper, for the backs of cards.</summary>
    public static void PaintPattern(SKCanvas canvas, CardSetLook look, SKRect area)
    {
        Light(canvas, look, area, new(area.MidX, area.MidY), area.Height * 0.62f);
        Wallpaper(canvas, look, area, 0.2f);
    }

    public static void Paint(SKCanvas canvas, CardFace face, SKRect area)
    {
        var random = new Random(face.CardId * 7919);
        var (frame, glow) = (SKColor.Parse(face.Look.Frame), SKColor.Parse(face.Look.Glow));
        var center = new SKPoint(area.MidX + random.Next(-24, 25), area.MidY + random.Next(-16, 17));
        var reach = area.Width * 0.78f;

        Light(canvas, face.Look, area, center, reach);
        Wallpaper(canvas, face.Look, area, 0.11f);
        if (face.Type == CardTypesEnum.Spell)
            Rings(canvas, center, area.Width, glow.Light(0.6f), random);
        else if (face.Type == CardTypesEnum.Weapon)
            Streaks(canvas, area, glow.Light(0.6f), random);
        else
            Rays(canvas, center, reach * 1.3f, glow.Light(0.6f), random);
        Companions(canvas, face, area, frame, random);
        if (face.Type == CardTypesEnum.Fighter)
            Ground(canvas, area, frame, random);
        Sparks(canvas, area, glow.Light(0.8f), 4 + 4 * (int)face.Rarity, random);
    }

    /// <summary>Painted small and stretched, since Skia takes long to reckon each point.</summary>
    static void Light(SKCanvas canvas, CardSetLook look, SKRect area, SKPoint center, float reach)
    {
        const int scale = 6;
        var (frame, glow) = (SKColor.Parse(look.Frame), SKColor.Parse(look.Glow));
        using var small = new SKBitmap(
            new SKImageInfo((int)area.Width / scale, (int)area.Height / scale, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var painter = new SKCanvas(small))
        {
            painter.Scale(1f / scale);
            painter.Translate(-area.Left, -area.Top);
            using var light = SKShader.CreateRadialGradient(center, reach,
                [glow.Light(0.45f), glow, glow.Mix(frame, 0.62f), frame.Shade(0.42f)], [0, 0.24f, 0.62f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light };
            painter.DrawRect(area, paint);
        }
        canvas.DrawBitmap(small, area, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>
    /// The motif, repeated all over. Tiles that fit the pixels are copied, which is many times faster than painting icons.
    /// </summary>
    static void Wallpaper(SKCanvas canvas, CardSetLook look, SKRect area, float strength)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        var pose = canvas.TotalMatrix;
        var tile = Tiles.GetOrAdd((look.Motif, (int)(62 * pose.ScaleX)), PaintTile);
        var room = pose.MapRect(area);
        canvas.ResetMatrix();
        using var paint = new SKPaint { Color = Brush.Ink.Fade(strength) };
        for (var y = MathF.Floor(room.Top); y < room.Bottom; y += tile.Height)
            for (var x = MathF.Floor(room.Left); x < room.Right; x += tile.Width)
                canvas.DrawBitmap(tile, x, y, default(SKSamplingOptions), paint);
    }

    static SKBitmap PaintTile((string Motif, int Size) key)
    {
        var tile = new SKBitmap(new SKImageInfo(key.Size, key.Size, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var painter = new SKCanvas(tile);
        painter.Clear();
        foreach (var place in (ReadOnlySpan<float>)[0.25f, 0.75f])
            painter.Icon(key.Motif, new(key.Size * place, key.Size * place), key.Size * 0.46f, Brush.Ink, -12);
        return tile;
    }

    static void Rays(SKCanvas canvas, SKPoint center, float reach, SKColor color, Random random)
    {
        var rays = random.Next(9, 14);
        var start = random.NextSingle();
        using var path = Brush.Path(builder =>
        {
            for (var i = 0; i < rays; i++)
            {
                builder.MoveTo(center);
                builder.LineTo(At((start + i) / rays));
                builder.LineTo(At((start + i + 0.46f) / rays));
                builder.Close();
            }
        });
        canvas.Fill(path, color.Fade(0.3f));

        SKPoint At(float turn) => new(center.X + MathF.Cos(turn * MathF.Tau) * reach, center.Y + MathF.Sin(turn * MathF.Tau) * reach);
    }

    static void Rings(SKCanvas canvas, SKPoint center, float width, SKColor color, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        for (var i = 0; i < 5; i++)
        {
            var radius = width * (0.2f + i * 0.1f);
            (paint.Color, paint.StrokeWidth) = (color.Fade(0.62f - i * 0.1f), 13 - i * 1.6f);
            var (from, gap) = (random.Next(360), random.Next(60, 130));
            var circle = new SKRect(center.X - radius, center.Y - radius, center.X + radius, center.Y + radius);
            canvas.DrawArc(circle, from, 360 - gap, useCenter: false, paint);
        }
    }

    static void Streaks(SKCanvas canvas, SKRect area, SKColor color, Random random)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.RotateDegrees(random.Next(2) == 0 ? -34 : 34, area.MidX, area.MidY);
        using var paint = new SKPaint { IsAntialias = true };
        for (var y = area.Top - 90; y < area.Bottom + 90; y += random.Next(24, 44))
        {
            var (height, length) = (random.Next(5, 20), random.Next(160, 420));
            paint.Color = color.Fade(0.2f + random.NextSingle() * 0.34f);
            canvas.DrawRoundRect(area.Left - 60 + random.Next(140), y, length, height, height / 2f, height / 2f, paint);
        }
    }

    /// <summary>The motif stands on both sides of the figure.</summary>
    static void Companions(SKCanvas canvas, CardFace face, SKRect area, SKColor frame, Random random)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var place = new SKPoint(
                area.MidX + side * area.Width * (0.36f + random.NextSingle() * 0.07f),
                area.Top + area.Height * (0.2f + random.NextSingle() * 0.5f));
            var (size, turn) = (area.Width * (0.26f + random.NextSingle() * 0.12f), side * random.Next(4, 26));
            canvas.Icon(face.Look.Motif, new(place.X + 3, place.Y + 5), size, Brush.Ink.Fade(0.2f), turn);
            canvas.Icon(face.Look.Motif, place, size, frame.Light(0.12f).Fade(0.9f), turn);
        }
    }

    static void Ground(SKCanvas canvas, SKRect area, SKColor frame, Random random)
    {
        var (left, right) = (random.Next(28, 62), random.Next(28, 62));
        using var hill = Brush.Path(builder =>
        {
            builder.MoveTo(area.Left, area.Bottom - left);
            builder.QuadTo(new(area.MidX, area.Bottom - 84), new(area.Right, area.Bottom - right));
            builder.LineTo(area.Right, area.Bottom);
            builder.LineTo(area.Left, area.Bottom);
            builder.Close();
        });
        canvas.Fill(hill, frame.Shade(0.12f), frame.Shade(0.5f));
        canvas.Stroke(hill, frame.Light(0.45f).Fade(0.7f), 4);
    }

    static void Sparks(SKCanvas canvas, SKRect area, SKColor color, int count, Random random)
    {
        using var path = Brush.Path(builder =>
        {
            for (var i = 0; i < count; i++)
            {
                var (x, y) = (area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height * 0.8f);
                var size = 4 + random.NextSingle() * 8;
                builder.MoveTo(x, y - size);
                builder.QuadTo(new(x, y), new(x + size * 0.7f, y));
                builder.QuadTo(new(x, y), new(x, y + size));
                builder.QuadTo(new(x, y), new(x - size * 0.7f, y));
                builder.QuadTo(new(x, y), new(x, y - size));
            }
        });
        canvas.Fill(path, color.Fade(0.95f));
    }
}
