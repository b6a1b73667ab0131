using Korvu.Game.Creatures;
using SkiaSharp;

namespace Korvu.FX;

/// <summary>
/// Pictures for effects, with ink outlines as in comics. Most are white, so that they can be coloured.
/// </summary>
static class FXPictures
{
    static readonly Dictionary<string, Sprite> iconSprites = [], objectSprites = [];

    static readonly SKPaint InkPaint = new() { IsAntialias = true, Color = Skia.Ink };

    /// <summary>A jagged star in red, yellow and white.</summary>
    public static Sprite Impact { get; } = CreateImpact("#F0483A", "#FFD758", "#FFFDF0", 13);
    public static Sprite FrostImpact { get; } = CreateImpact("#3F86E0", "#A8E4FF", "#FFFFFF", 11);
    public static Sprite PurpleImpact { get; } = CreateImpact("#6A2AB0", "#E07AFF", "#FFF0FF", 12);

    /// <summary>A curved stroke of light.</summary>
    public static Sprite Slash { get; } = CreateShape(220, 90, builder =>
    {
        builder.MoveTo(6, 74);
        builder.QuadTo(new(110, -22), new(214, 58));
        builder.QuadTo(new(110, 20), new(6, 74));
        builder.Close();
    }, 8);

    /// <summary>A small white cloud.</summary>
    public static Sprite Puff => Dust.Cloud;

    /// <summary>A part of a wave. Several parts side by side look like one wave.</summary>
    public static Sprite WavePart { get; } = new(256, 256, static canvas =>
    {
        using var water = Skia.Path(static builder =>
        {
            builder.MoveTo(0, 256);
            builder.CubicTo(new(24, 130), new(70, 66), new(128, 66));
            builder.CubicTo(new(186, 66), new(232, 130), new(256, 256));
            builder.Close();
        });
        (float X, float Y, float Radius)[] foam = [(42, 138, 24), (74, 92, 30), (118, 66, 34), (164, 76, 31),
            (202, 112, 26), (226, 156, 20)];
        canvas.SaveLayer();
        canvas.Stroke(water, Skia.Ink, 16);
        foreach (var (x, y, radius) in foam)
            canvas.DrawCircle(x, y, radius + 8, InkPaint);
        canvas.Fill(water, SKColor.Parse("#5AB8F4"), SKColor.Parse("#1E62C0"));
        using (var streak = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeWidth = 7,
            Color = SKColor.Parse("#A8E4FF"),
        })
            foreach (var (x, top) in new[] { (78f, 150f), (128f, 124f), (178f, 146f) })
                canvas.DrawLine(x, top, x + (x - 128) * 0.3f, top + 50, streak);
        foreach (var (x, y, radius) in foam)
            using (var ball = Skia.Path(builder => builder.AddCircle(x, y, radius)))
                canvas.Fill(ball, SKColors.White, SKColor.Parse("#BFE8FF"));
        using var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn,
            Shader = SKShader.CreateLinearGradient(new(0, 150), new(0, 250),
                [SKColors.White, SKColors.White.WithOpacity(0)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(0, 0, 256, 256, fade);
        canvas.Restore();
    });

    public static Sprite Drop { get; } = CreateShape(48, 72, builder =>
    {
        builder.MoveTo(24, 4);
        builder.CubicTo(new(34, 26), new(44, 36), new(44, 48));
        builder.CubicTo(new(44, 76), new(4, 76), new(4, 48));
        builder.CubicTo(new(4, 36), new(14, 26), new(24, 4));
        builder.Close();
    }, 5);

    /// <summary>A flame without an outline.</summary>
    public static Sprite WhiteFlame { get; } = CreateShape(72, 96, DrawFlame, 0);

    /// <summary>A flame in three colours, with an outline.</summary>
    public static Sprite RedFlame { get; } = CreateFlame("#F0483A", "#FF9A3A", "#FFF0A0");
    public static Sprite PinkFlame { get; } = CreateFlame("#B83AC8", "#FF7AB8", "#FFE4F4");

    public static Sprite Shard { get; } = CreateShape(44, 80, builder =>
    {
        builder.MoveTo(22, 4);
        builder.LineTo(40, 34);
        builder.LineTo(28, 76);
        builder.LineTo(6, 44);
        builder.Close();
    }, 5);

    public static Sprite Scrap { get; } = CreateShape(44, 36, builder =>
    {
        builder.MoveTo(6, 8);
        builder.LineTo(36, 4);
        builder.LineTo(40, 28);
        builder.LineTo(10, 32);
        builder.Close();
    }, 4);

    public static Sprite Bolt { get; } = CreateShape(60, 140, builder =>
    {
        builder.MoveTo(36, 4);
        builder.LineTo(10, 76);
        builder.LineTo(30, 72);
        builder.LineTo(18, 136);
        builder.LineTo(52, 56);
        builder.LineTo(32, 60);
        builder.LineTo(50, 4);
        builder.Close();
    }, 5);

    /// <summary>Three spiral arms of light.</summary>
    public static Sprite Swirl { get; } = new(256, 256, canvas =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round,
        };
        for (var arm = 0; arm < 3; arm++)
            for (var i = 0; i < 40; i++)
            {
                var (sine, cosine) = MathF.SinCos(arm * MathF.Tau / 3 + i * 0.13f);
                var radius = 16 + i * 2.6f;
                paint.Color = SKColors.White.WithOpacity(0.25f + 0.75f * (1 - i / 40f));
                paint.StrokeWidth = 16 - i * 0.3f;
                canvas.DrawPoint(128 + cosine * radius, 128 + sine * radius, paint);
            }
    });

    /// <summary>One of the pictures that <see cref="FXObjects"/> has painted.</summary>
    public static Sprite PaintedObject(string name, float size = 128) =>
        objectSprites.TryGetValue(name, out var cached) ? cached
        : objectSprites[name] = new Sprite(size, size, canvas =>
            canvas.DrawImage(Cutout.LoadPicture(FXObjects.PicturePrefix + name), SKRect.Create(size, size),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));

    /// <summary>An icon with an ink outline.</summary>
    public static Sprite Icon(string name, float size = 96) =>
        iconSprites.TryGetValue(name, out var cached) ? cached : iconSprites[name] = new Sprite(size, size, canvas =>
        {
            using var path = new SKPath(Engine.Rendering.Icons.Get(name));
            canvas.Scale(size / (Engine.Rendering.Icons.Size + 70));
            canvas.Translate(35, 35);
            canvas.Stroke(path, Skia.Ink, 58);
            canvas.Fill(path, SKColors.White);
        });

    /// <summary>Rays of light that fade towards their ends.</summary>
    public static Sprite Rays { get; } = new(512, 512, canvas =>
    {
        const int beamCount = 14;
        using var fan = Skia.Path(builder =>
        {
            for (var i = 0; i < beamCount; i++)
            {
                builder.MoveTo(256, 256);
                foreach (var edgeAngle in new[] { -0.09f, 0.09f })
                {
                    var (sine, cosine) = MathF.SinCos(i * MathF.Tau / beamCount + edgeAngle);
                    builder.LineTo(256 + 255 * sine, 256 - 255 * cosine);
                }
                builder.Close();
            }
        });
        using var light = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(256, 256), 255,
                [SKColors.White, SKColors.White.WithOpacity(0)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(fan, light);
    });

    static void DrawFlame(SKPathBuilder builder)
    {
        builder.MoveTo(36, 4);
        builder.CubicTo(new(42, 30), new(68, 40), new(64, 66));
        builder.CubicTo(new(60, 96), new(12, 96), new(8, 66));
        builder.CubicTo(new(6, 50), new(18, 44), new(20, 30));
        builder.CubicTo(new(28, 36), new(30, 22), new(36, 4));
        builder.Close();
    }

    static Sprite CreateFlame(string rim, string body, string core) => new(80, 104, canvas =>
    {
        using var flame = Skia.Path(DrawFlame);
        canvas.Translate(4, 4);
        canvas.Stroke(flame, Skia.Ink, 7);
        foreach (var (size, color) in new[] { (1f, rim), (0.74f, body), (0.42f, core) })
        {
            canvas.Save();
            canvas.Scale(size, size, 36, 84);
            canvas.Fill(flame, SKColor.Parse(color));
            canvas.Restore();
        }
    });

    static Sprite CreateImpact(string rim, string body, string core, int pointCount) => new(256, 256, canvas =>
    {
        var random = new Random(pointCount);
        foreach (var (size, color, outlineWidth) in new[] { (112f, rim, 14f), (88f, body, 0f), (58f, core, 0f) })
        {
            using var star = Skia.Path(builder =>
            {
                for (var i = 0; i < pointCount * 2; i++)
                {
                    var (sine, cosine) = MathF.SinCos((i + 0.3f) * MathF.PI / pointCount);
                    var radius = size * (i % 2 == 0 ? 0.84f + random.NextSingle() * 0.28f : 0.56f);
                    if (i == 0)
                        builder.MoveTo(128 + sine * radius, 128 - cosine * radius);
                    else
                        builder.LineTo(128 + sine * radius, 128 - cosine * radius);
                }
                builder.Close();
            });
            if (outlineWidth > 0)
                canvas.Stroke(star, Skia.Ink, outlineWidth);
            canvas.Fill(star, SKColor.Parse(color));
        }
    });

    static Sprite CreateShape(float width, float height, Action<SKPathBuilder> draw, float outlineWidth) =>
        new(width, height, canvas =>
        {
            using var path = Skia.Path(draw);
            if (outlineWidth > 0)
                canvas.Stroke(path, Skia.Ink, outlineWidth);
            canvas.Fill(path, SKColors.White);
        });
}
