/*
 * Paints the sprites of the widgets with Skia and keeps them in a cache. The public members ask
 * GetOrCreate for a sprite and hand it a painter that runs if the cache has none. Shapes that must
 * fit different sizes come from CreateStretchableSprite, while discs, icons and the scrim have a
 * fixed size. Painters work from back to front: they fill a shape, then fill smaller insets of it,
 * so that the uncovered rim becomes an outline or a shaded edge.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

static class WidgetSprites
{
    /// <summary>
    /// Half the height of a button without its depth, so at that height the ends are half circles.
    /// </summary>
    const float OutlineWidth = Theme.BorderWidth, PillRadius = (Theme.ButtonHeight - Theme.ButtonDepth) / 2;

    /// <summary>
    /// The name keeps members with equal variants apart, such as a Plate and a Disc of one tone.
    /// Nothing removes entries.
    /// </summary>
    static readonly ConcurrentDictionary<(string Name, object? Variant), Sprite> SpriteCache = [];

    public static Sprite ButtonFace(Tone tone) =>
        GetOrCreate(nameof(ButtonFace), tone, () => CreateStretchableSprite(PillRadius, (canvas, shape) =>
        {
            Fill(canvas, shape, Theme.Ink);
            var innerShape = Inset(shape, OutlineWidth);
            // The top 35% is plain Light and the bottom 25% plain Middle, with the blend in
            // between.
            Fill(canvas, innerShape, CreateGradient(innerShape, tone.Light, tone.Middle, start: 0.35f, end: 0.75f));
            PaintTopHighlight(canvas, innerShape, opacity: 0.5f);
        }));

    public static Sprite Plate(Tone tone) =>
        GetOrCreate(nameof(Plate), tone, () => CreateStretchableSprite(PillRadius, (canvas, shape) =>
        {
            Fill(canvas, shape, Theme.Ink);
            var innerShape = Inset(shape, OutlineWidth);
            Fill(canvas, innerShape, tone.Dark);
            // Leaves 5 units of the dark tone visible as a lower edge. The gradient is measured on
            // the full inner shape, not on this shorter one.
            Fill(canvas, Inset(innerShape, 0, 0, 0, bottom: 5),
                CreateGradient(innerShape, tone.Light, tone.Middle, start: 0, end: 0.6f));
        }));

    public static Sprite Disc(Tone tone) => GetOrCreate(nameof(Disc), tone, () => new Sprite(120, 120, canvas =>
    {
        // A radius of half the side turns the square into a circle.
        var shape = new SKRoundRect(new SKRect(0, 0, 120, 120), 60);
        Fill(canvas, shape, Theme.Ink);
        var innerShape = Inset(shape, OutlineWidth + 1);
        Fill(canvas, innerShape, tone.Dark);
        Fill(canvas, Inset(innerShape, 0, 0, 0, bottom: 7),
            CreateGradient(innerShape, tone.Light, tone.Middle, start: 0, end: 0.6f));
        PaintTopHighlight(canvas, innerShape, opacity: 0.35f);
    }));

    public static Sprite Tray =>
        GetOrCreate(nameof(Tray), variant: null, () => CreateStretchableSprite(cornerRadius: 28, (canvas, shape) =>
        {
            Fill(canvas, shape, Color.Parse("#DDBB88"));
            // The darker colour remains as a strip of 5 units along the top.
            Fill(canvas, Inset(shape, 0, top: 5, 0, 0), Color.Parse("#EFD5A8"));
        }));

    public static Sprite FieldBackground =>
        GetOrCreate(nameof(FieldBackground), variant: null,
            () => CreateSunkenSprite(Theme.Ink, Color.Parse("#E6CFA4"), Color.Parse("#FFFBF0")));

    /// <summary>
    /// Has the same shape as FieldBackground, so a swap on focus changes only the colours.
    /// </summary>
    public static Sprite FocusedFieldBackground =>
        GetOrCreate(nameof(FocusedFieldBackground), variant: null,
            () => CreateSunkenSprite(Tone.Blue.Middle, Color.Parse("#CBDDF0"), Color.White));

    public static Sprite BarBackground =>
        GetOrCreate(nameof(BarBackground), variant: null,
            () => CreateSunkenSprite(Theme.Ink, Color.Parse("#382346"), Color.Parse("#513A60")));

    public static Sprite BarFilling(Tone tone) =>
        GetOrCreate(nameof(BarFilling), tone, () => CreateStretchableSprite(PillRadius, (canvas, shape) =>
        {
            Fill(canvas, shape, tone.Dark);
            Fill(canvas, Inset(shape, 0, 0, 0, bottom: 5),
                CreateGradient(shape, tone.Light, tone.Middle, start: 0.1f, end: 0.7f));
        }));

    public static Sprite Scrim => GetOrCreate(nameof(Scrim), variant: null, () => new Sprite(128, 96, canvas =>
    {
        // The opacity rises from 96 to 206 of 255 away from a centre slightly above the middle.
        // The corners lie beyond the radius of 62, where Clamp continues the last colour.
        using var shader = SKShader.CreateRadialGradient(new(64, 44), 62,
            [new SKColor(82, 30, 70, 96), new SKColor(66, 22, 70, 138), new SKColor(44, 12, 58, 206)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }));

    public static Sprite Icon(string name) => GetOrCreate(nameof(Icon), name, () => new Sprite(96, 96, canvas =>
    {
        // The drawing becomes 84 pixels wide, and the shift of a fourteenth of its size becomes 84
        // / 14 = 6 pixels. This leaves a margin of 6 on each side of the 96, which the outline
        // needs.
        canvas.Scale(84f / Icons.Size);
        canvas.Translate(Icons.Size / 14f, Icons.Size / 14f);
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(Theme.Ink) };
        (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, 64, SKStrokeJoin.Round);
        // The stroke is centred on the path, so half its width shows outside as an outline. The
        // white fill must follow, since it covers the inner half.
        canvas.DrawPath(Icons.Get(name), paint);
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, SKColors.White);
        canvas.DrawPath(Icons.Get(name), paint);
    }));

    /// <summary>
    /// Whatever the painter depends on must be part of the variant, or callers would get a sprite
    /// made for other values. If threads race for a new key, create may run twice, but all of them
    /// get the one stored sprite.
    /// </summary>
    static Sprite GetOrCreate(string name, object? variant, Func<Sprite> create) =>
        SpriteCache.GetOrAdd((name, variant), _ => create());

    static Sprite CreateStretchableSprite(float cornerRadius, Action<SKCanvas, SKRoundRect> paint)
    {
        // The 4 extra units leave a straight piece between the corners. A radius of 28 gives a
        // size of 60 and borders of 29, so the middle 2 units stretch and the corners keep their
        // form.
        var size = cornerRadius * 2 + 4;
        return new Sprite(size, size,
            canvas => paint(canvas, new SKRoundRect(new SKRect(0, 0, size, size), cornerRadius)))
        {
            Border = new Vector4(cornerRadius + 1),
        };
    }

    static Sprite CreateSunkenSprite(Color outlineColor, Color shadowColor, Color backgroundColor) =>
        CreateStretchableSprite(PillRadius, (canvas, shape) =>
        {
            Fill(canvas, shape, outlineColor);
            var innerShape = Inset(shape, OutlineWidth);
            Fill(canvas, innerShape, shadowColor);
            // The top 7 units keep the shadow colour, which makes the field look sunken.
            Fill(canvas, Inset(innerShape, 0, top: 7, 0, 0), backgroundColor);
        });

    static void PaintTopHighlight(SKCanvas canvas, SKRoundRect shape, float opacity)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(Color.White.WithAlpha(opacity)) };
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, 5);
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, 1000, shape.Rect.Top + shape.Rect.Height * 0.42f));
        canvas.DrawRoundRect(Inset(shape, 4), paint);
        // Lifts the clip, which would otherwise cut off whatever is painted next.
        canvas.Restore();
    }

    static void Fill(SKCanvas canvas, SKRoundRect shape, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(color) };
        canvas.DrawRoundRect(shape, paint);
    }

    /// <summary>
    /// Takes ownership of the shader and disposes it, so pass a new one for each call.
    /// </summary>
    static void Fill(SKCanvas canvas, SKRoundRect shape, SKShader shader)
    {
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(shape, paint);
        shader.Dispose();
    }

    /// <summary>
    /// Start and end are fractions of the shape's height. On a shape 80 high, 0.35 and 0.75 put the
    /// blend between 28 and 60.
    /// </summary>
    static SKShader CreateGradient(SKRoundRect shape, Color topColor, Color bottomColor, float start, float end) =>
        SKShader.CreateLinearGradient(
            new SKPoint(0, shape.Rect.Top), new SKPoint(0, shape.Rect.Bottom), [ToSkia(topColor), ToSkia(bottomColor)],
            [start, end], SKShaderTileMode.Clamp);

    static SKRoundRect Inset(SKRoundRect shape, float margin) => Inset(shape, margin, margin, margin, margin);

    static SKRoundRect Inset(SKRoundRect shape, float left, float top, float right, float bottom)
    {
        var rect = new SKRect(shape.Rect.Left + left, shape.Rect.Top + top, shape.Rect.Right - right,
            shape.Rect.Bottom - bottom);
        // Half of the height lost is taken off the radius, so round ends stay round: a disc of
        // radius 50 that loses 7 at the bottom is 93 high and gets a radius of 46.5. The right
        // margin is not considered, and the first corner stands for all four.
        return new SKRoundRect(rect, MathF.Max(2, shape.Radii[0].X - MathF.Max(left, (top + bottom) / 2)));
    }

    static SKColor ToSkia(Color color)
    {
        Color32 bytes = color;
        return new SKColor(bytes.R, bytes.G, bytes.B, bytes.A);
    }
}
