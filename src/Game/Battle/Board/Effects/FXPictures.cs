/*
 * Draws the sprites that particle layers use, from paths and gradients in code. The fixed pictures
 * are static properties built once with the class, while icons and object pictures are made on
 * first request and kept in dictionaries. CreateShape, CreateFlame and CreateBurst share one
 * pattern: the ink outline is stroked first and the fill is laid over it, so only the outer half
 * of the stroke stays visible. White sprites take the colour that a layer gives them; bursts,
 * coloured flames and the wave bring their own.
 */
using Korvu.Game.Creatures;
using SkiaSharp;

namespace Korvu.FX;

/// <summary>Pictures for effects, most of them white, so that each effect can colour them.</summary>
static class FXPictures
{
    /// <summary>
    /// Keyed by name alone, so the first request for a name settles the size of its sprite.
    /// </summary>
    static readonly Dictionary<string, Sprite> iconSprites = [], objectSprites = [];

    /// <summary>
    /// Must stay above the properties: static initialisers run from top to bottom, and WavePart
    /// draws with this paint.
    /// </summary>
    static readonly SKPaint InkPaint = new() { IsAntialias = true, Color = Skia.Ink };

    public static Sprite RedBurst { get; } = CreateBurst("#F0483A", "#FFD758", "#FFFDF0", pointCount: 13);
    public static Sprite BlueBurst { get; } = CreateBurst("#3F86E0", "#A8E4FF", "#FFFFFF", pointCount: 11);
    public static Sprite PurpleBurst { get; } = CreateBurst("#6A2AB0", "#E07AFF", "#FFF0FF", pointCount: 12);

    public static Sprite Slash { get; } = CreateShape(220, 90, builder =>
    {
        // Two curves join the same end points. In the middle, at x = 110, the outer one runs at y
        // = 22 and the inner one at y = 43, so the blade is 21 thick there and tapers to a point
        // at both ends.
        builder.MoveTo(6, 74);
        builder.QuadTo(new(110, -22), new(214, 58));
        builder.QuadTo(new(110, 20), new(6, 74));
        builder.Close();
    }, outlineWidth: 8);

    public static Sprite Puff => Dust.Cloud;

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
        // The wave is drawn on a layer of its own, so that the fade at the end acts on the
        // finished wave and not on what the canvas already holds.
        canvas.SaveLayer();
        canvas.Stroke(water, Skia.Ink, 16);
        // The ink behind the foam comes before the water and the bubbles, which then cover its
        // inner parts. What remains is one outline around the whole wave, without lines between
        // the bubbles.
        foreach (var (x, y, radius) in foam)
            canvas.DrawCircle(x, y, radius + 8, InkPaint);
        canvas.FillWithGradient(water, topColor: SKColor.Parse("#5AB8F4"), bottomColor: SKColor.Parse("#1E62C0"));
        // The streaks spread outwards from the middle: the one at x = 78 ends at 63, the one at
        // 128 is upright, and the one at 178 ends at 193.
        using (var streakPaint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeWidth = 7,
            Color = SKColor.Parse("#A8E4FF"),
        })
            foreach (var (x, top) in new[] { (78f, 150f), (128f, 124f), (178f, 146f) })
                canvas.DrawLine(x, top, x + (x - 128) * 0.3f, top + 50, streakPaint);
        foreach (var (x, y, radius) in foam)
            using (var bubble = Skia.Path(builder => builder.AddCircle(x, y, radius)))
                canvas.FillWithGradient(bubble, topColor: SKColors.White, bottomColor: SKColor.Parse("#BFE8FF"));
        // DstIn keeps the picture only as far as the paint is opaque. The wave is whole down to y
        // = 150 and gone at 250, so it has no hard lower edge.
        using var fadePaint = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn,
            Shader = SKShader.CreateLinearGradient(new(0, 150), new(0, 250),
                [SKColors.White, SKColors.White.WithOpacity(0)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(0, 0, 256, 256, fadePaint);
        canvas.Restore();
    });

    public static Sprite WaterDrop { get; } = CreateShape(48, 72, builder =>
    {
        builder.MoveTo(24, 4);
        builder.CubicTo(new(34, 26), new(44, 36), new(44, 48));
        builder.CubicTo(new(44, 76), new(4, 76), new(4, 48));
        builder.CubicTo(new(4, 36), new(14, 26), new(24, 4));
        builder.Close();
    }, outlineWidth: 5);

    public static Sprite WhiteFlame { get; } = CreateShape(72, 96, BuildFlame, outlineWidth: 0);

    public static Sprite RedFlame { get; } = CreateFlame("#F0483A", "#FF9A3A", "#FFF0A0");
    public static Sprite PinkFlame { get; } = CreateFlame("#B83AC8", "#FF7AB8", "#FFE4F4");

    public static Sprite Shard { get; } = CreateShape(44, 80, builder =>
    {
        builder.MoveTo(22, 4);
        builder.LineTo(40, 34);
        builder.LineTo(28, 76);
        builder.LineTo(6, 44);
        builder.Close();
    }, outlineWidth: 5);

    public static Sprite PaperScrap { get; } = CreateShape(44, 36, builder =>
    {
        builder.MoveTo(6, 8);
        builder.LineTo(36, 4);
        builder.LineTo(40, 28);
        builder.LineTo(10, 32);
        builder.Close();
    }, outlineWidth: 4);

    public static Sprite LightningBolt { get; } = CreateShape(60, 140, builder =>
    {
        builder.MoveTo(36, 4);
        builder.LineTo(10, 76);
        builder.LineTo(30, 72);
        builder.LineTo(18, 136);
        builder.LineTo(52, 56);
        builder.LineTo(32, 60);
        builder.LineTo(50, 4);
        builder.Close();
    }, outlineWidth: 5);

    public static Sprite Swirl { get; } = new(256, 256, canvas =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round,
        };
        // Three arms start 120 degrees apart, each made of 40 round dots that overlap into a line.
        // From the first dot to the last, the radius grows from 16 to about 117, the width shrinks
        // from 16 to 4.3, and the opacity falls from 1 to about 0.27.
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

    /// <summary>
    /// Expects a name without the prefix, such as "bomb", which is loaded as "thing-bomb".
    /// </summary>
    public static Sprite ObjectPicture(string name, float size = 128) =>
        objectSprites.TryGetValue(name, out var cached) ? cached
        : objectSprites[name] = new Sprite(size, size, canvas =>
            canvas.DrawImage(Cutout.LoadPicture(FXObjects.PicturePrefix + name), SKRect.Create(size, size),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));

    public static Sprite Icon(string name, float size = 96) =>
        iconSprites.TryGetValue(name, out var cached) ? cached : iconSprites[name] = new Sprite(size, size, canvas =>
        {
            const int margin = 35;
            using var path = new SKPath(Engine.Rendering.Icons.Get(name));
            // Scaling comes before moving, so the margin counts in the icon's own units. The
            // outline of 58 reaches 29 beyond the path and so fits into the margin of 35.
            canvas.Scale(size / (Engine.Rendering.Icons.Size + 2 * margin));
            canvas.Translate(margin, margin);
            canvas.Stroke(path, Skia.Ink, 58);
            canvas.Fill(path, SKColors.White);
        });

    public static Sprite Rays { get; } = new(512, 512, canvas =>
    {
        const int rayCount = 14;
        using var rays = Skia.Path(builder =>
        {
            for (var i = 0; i < rayCount; i++)
            {
                builder.MoveTo(256, 256);
                foreach (var edgeAngle in new[] { -0.09f, 0.09f })
                {
                    // The angle is measured from the top, so the first ray points up. Rays are
                    // about 25.7 degrees apart and 10.3 degrees wide, which leaves gaps of about
                    // 15.4 degrees.
                    var (sine, cosine) = MathF.SinCos(i * MathF.Tau / rayCount + edgeAngle);
                    builder.LineTo(256 + 255 * sine, 256 - 255 * cosine);
                }
                builder.Close();
            }
        });
        // The light fades to nothing at the radius where the rays end, so their cut ends do not
        // show.
        using var lightPaint = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(256, 256), 255,
                [SKColors.White, SKColors.White.WithOpacity(0)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(rays, lightPaint);
    });

    /// <summary>
    /// Fills a space of 72 by 96, with the tip at (36, 4). WhiteFlame and CreateFlame both rely on
    /// these measures, so a change here must suit both.
    /// </summary>
    static void BuildFlame(SKPathBuilder builder)
    {
        builder.MoveTo(36, 4);
        builder.CubicTo(new(42, 30), new(68, 40), new(64, 66));
        builder.CubicTo(new(60, 96), new(12, 96), new(8, 66));
        builder.CubicTo(new(6, 50), new(18, 44), new(20, 30));
        builder.CubicTo(new(28, 36), new(30, 22), new(36, 4));
        builder.Close();
    }

    static Sprite CreateFlame(string rimColor, string bodyColor, string coreColor) => new(80, 104, canvas =>
    {
        using var flame = Skia.Path(BuildFlame);
        // The sprite is 8 larger than the flame's space both ways. This shift centres the flame
        // and leaves room for the 3.5 by which the outline sticks out.
        canvas.Translate(4, 4);
        canvas.Stroke(flame, Skia.Ink, 7);
        foreach (var (scale, color) in new[] { (1f, rimColor), (0.74f, bodyColor), (0.42f, coreColor) })
        {
            canvas.Save();
            // Shrinks around a point near the foot of the flame, so the three copies share their
            // base while their tips step down: y = 4, about 25 and about 50.
            canvas.Scale(scale, scale, 36, 84);
            canvas.Fill(flame, SKColor.Parse(color));
            canvas.Restore();
        }
    });

    static Sprite CreateBurst(
        string rimColor, string bodyColor, string coreColor, int pointCount) => new(256, 256, canvas =>
    {
        // The fixed seed gives a burst the same shape in each run. The three stars draw from one
        // sequence, so their points differ from each other.
        var random = new Random(Seed: pointCount);
        foreach (var (starRadius, color, outlineWidth) in new[]
        {
            (112f, rimColor, 14f), (88f, bodyColor, 0f), (58f, coreColor, 0f),
        })
        {
            using var star = Skia.Path(builder =>
            {
                // Corners alternate between outer points, at 84 to 112% of the star's radius, and
                // inner ones at 56%. A burst with 13 points has 26 corners, and the added 0.3
                // turns it slightly, so that no point stands exactly upright.
                for (var i = 0; i < pointCount * 2; i++)
                {
                    var (sine, cosine) = MathF.SinCos((i + 0.3f) * MathF.PI / pointCount);
                    var pointRadius = starRadius * (i % 2 == 0 ? 0.84f + random.NextSingle() * 0.28f : 0.56f);
                    if (i == 0)
                        builder.MoveTo(128 + sine * pointRadius, 128 - cosine * pointRadius);
                    else
                        builder.LineTo(128 + sine * pointRadius, 128 - cosine * pointRadius);
                }
                builder.Close();
            });
            if (outlineWidth > 0)
                canvas.Stroke(star, Skia.Ink, outlineWidth);
            canvas.Fill(star, SKColor.Parse(color));
        }
    });

    /// <summary>
    /// The path must keep at least half the outline's width away from the sprite's edges, or the
    /// outline is cut off. With a width of 0, as for WhiteFlame, only the white fill is drawn.
    /// </summary>
    static Sprite CreateShape(float width, float height, Action<SKPathBuilder> buildPath, float outlineWidth) =>
        new(width, height, canvas =>
        {
            using var path = Skia.Path(buildPath);
            if (outlineWidth > 0)
                canvas.Stroke(path, Skia.Ink, outlineWidth);
            canvas.Fill(path, SKColors.White);
        });
}
