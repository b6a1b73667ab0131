using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

/// <summary>Paints the parts of the widgets, each only once. Most of them stretch to any size.</summary>
static class WidgetSprites
{
    const float OutlineWidth = Theme.BorderWidth, PillRadius = (Theme.RowHeight - Theme.ButtonDepth) / 2;

    static readonly ConcurrentDictionary<(string, object?), Sprite> Sprites = [];

    public static Sprite ButtonFace(Tone tone) =>
        GetOrPaint(nameof(ButtonFace), tone, () => CreateRoundedSprite(PillRadius, (canvas, body) =>
        {
            Fill(canvas, body, Theme.Ink);
            var inner = Inset(body, OutlineWidth);
            Fill(canvas, inner, CreateGradient(inner, tone.Light, tone.Middle, 0.35f, 0.75f));
            PaintTopHighlight(canvas, inner, 0.5f);
        }));

    /// <summary>A flat background for a name or a number.</summary>
    public static Sprite Plate(Tone tone) =>
        GetOrPaint(nameof(Plate), tone, () => CreateRoundedSprite(PillRadius, (canvas, body) =>
        {
            Fill(canvas, body, Theme.Ink);
            var inner = Inset(body, OutlineWidth);
            Fill(canvas, inner, tone.Dark);
            Fill(canvas, Inset(inner, 0, 0, 0, 5), CreateGradient(inner, tone.Light, tone.Middle, 0, 0.6f));
        }));

    /// <summary>A round background for one large number. It does not stretch.</summary>
    public static Sprite Disc(Tone tone) => GetOrPaint(nameof(Disc), tone, () => new Sprite(120, 120, canvas =>
    {
        var body = new SKRoundRect(new SKRect(0, 0, 120, 120), 60);
        Fill(canvas, body, Theme.Ink);
        var inner = Inset(body, OutlineWidth + 1);
        Fill(canvas, inner, tone.Dark);
        Fill(canvas, Inset(inner, 0, 0, 0, 7), CreateGradient(inner, tone.Light, tone.Middle, 0, 0.6f));
        PaintTopHighlight(canvas, inner, 0.35f);
    }));

    /// <summary>A darker area that groups widgets.</summary>
    public static Sprite Tray =>
        GetOrPaint(nameof(Tray), null, () => CreateRoundedSprite(28, (canvas, body) =>
        {
            Fill(canvas, body, Color.Parse("#DDBB88"));
            Fill(canvas, Inset(body, 0, 5, 0, 0), Color.Parse("#EFD5A8"));
        }));

    public static Sprite FieldBackground =>
        GetOrPaint(nameof(FieldBackground), null,
            () => CreateFieldSprite(Theme.Ink, Color.Parse("#E6CFA4"), Color.Parse("#FFFBF0")));

    public static Sprite FocusedFieldBackground =>
        GetOrPaint(nameof(FocusedFieldBackground), null,
            () => CreateFieldSprite(Tone.Blue.Middle, Color.Parse("#CBDDF0"), Color.White));

    public static Sprite BarBackground =>
        GetOrPaint(nameof(BarBackground), null,
            () => CreateFieldSprite(Theme.Ink, Color.Parse("#382346"), Color.Parse("#513A60")));

    public static Sprite BarFilling(Tone tone) =>
        GetOrPaint(nameof(BarFilling), tone, () => CreateRoundedSprite(PillRadius, (canvas, body) =>
        {
            Fill(canvas, body, tone.Dark);
            Fill(canvas, Inset(body, 0, 0, 0, 5), CreateGradient(body, tone.Light, tone.Middle, 0.1f, 0.7f));
        }));

    /// <summary>Darkens the screen behind a popup, most of all in the corners.</summary>
    public static Sprite Scrim => GetOrPaint(nameof(Scrim), null, () => new Sprite(128, 96, canvas =>
    {
        using var shader = SKShader.CreateRadialGradient(new(64, 44), 62,
            [new SKColor(82, 30, 70, 96), new SKColor(66, 22, 70, 138), new SKColor(44, 12, 58, 206)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }));

    /// <summary>A white icon with a dark outline.</summary>
    public static Sprite Icon(string name) => GetOrPaint(nameof(Icon), name, () => new Sprite(96, 96, canvas =>
    {
        canvas.Scale(84f / Icons.Size);
        canvas.Translate(Icons.Size / 14f, Icons.Size / 14f);
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(Theme.Ink) };
        (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, 64, SKStrokeJoin.Round);
        canvas.DrawPath(Icons.Get(name), paint);
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, SKColors.White);
        canvas.DrawPath(Icons.Get(name), paint);
    }));

    static Sprite GetOrPaint(string method, object? argument, Func<Sprite> paint) =>
        Sprites.GetOrAdd((method, argument), _ => paint());

    /// <summary>A shape with round corners that stretches to any size.</summary>
    static Sprite CreateRoundedSprite(float radius, Action<SKCanvas, SKRoundRect> paint)
    {
        var size = radius * 2 + 4;
        return new Sprite(size, size, canvas => paint(canvas, new SKRoundRect(new SKRect(0, 0, size, size), radius)))
        {
            Border = new Vector4(radius + 1),
        };
    }

    static Sprite CreateFieldSprite(Color outlineColor, Color shadowColor, Color backgroundColor) =>
        CreateRoundedSprite(PillRadius, (canvas, body) =>
        {
            Fill(canvas, body, outlineColor);
            var inner = Inset(body, OutlineWidth);
            Fill(canvas, inner, shadowColor);
            Fill(canvas, Inset(inner, 0, 7, 0, 0), backgroundColor);
        });

    static void PaintTopHighlight(SKCanvas canvas, SKRoundRect body, float strength)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(Color.White.WithAlpha(strength)) };
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, 5);
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, 1000, body.Rect.Top + body.Rect.Height * 0.42f));
        canvas.DrawRoundRect(Inset(body, 4), paint);
        canvas.Restore();
    }

    static void Fill(SKCanvas canvas, SKRoundRect body, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(color) };
        canvas.DrawRoundRect(body, paint);
    }

    static void Fill(SKCanvas canvas, SKRoundRect body, SKShader shader)
    {
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(body, paint);
        shader.Dispose();
    }

    static SKShader CreateGradient(SKRoundRect body, Color topColor, Color bottomColor, float start, float end) =>
        SKShader.CreateLinearGradient(
            new SKPoint(0, body.Rect.Top), new SKPoint(0, body.Rect.Bottom), [ToSkia(topColor), ToSkia(bottomColor)],
            [start, end], SKShaderTileMode.Clamp);

    static SKRoundRect Inset(SKRoundRect body, float margin) => Inset(body, margin, margin, margin, margin);

    static SKRoundRect Inset(SKRoundRect body, float left, float top, float right, float bottom)
    {
        var rect = new SKRect(body.Rect.Left + left, body.Rect.Top + top, body.Rect.Right - right,
            body.Rect.Bottom - bottom);
        return new SKRoundRect(rect, MathF.Max(2, body.Radii[0].X - MathF.Max(left, (top + bottom) / 2)));
    }

    static SKColor ToSkia(Color color)
    {
        Color32 bytes = color;
        return new SKColor(bytes.R, bytes.G, bytes.B, bytes.A);
    }
}
