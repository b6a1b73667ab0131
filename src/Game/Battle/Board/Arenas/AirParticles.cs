using Korvu.Engine.Effects;
using SkiaSharp;

namespace Korvu.Environment;

static class AirParticles
{
    /// <summary>Covers the widest screen.</summary>
    static readonly EmissionShape StartBox = EmissionShapes.Box(new(24, 2, 13));

    public static readonly Sprite Petal = CreateSprite(32, 24, "M2 13 C8 2 24 2 30 10 C24 20 10 22 2 13 Z");
    static readonly Sprite Leaf = CreateSprite(64, 20, "M1 10 Q30 -3 63 10 Q30 21 1 10 Z");
    static readonly Sprite Snowflake = new(40, 40, canvas => canvas.DrawIcon("snowflake-2", size: 40));
    static readonly Sprite Bubble = new(64, 64, canvas =>
    {
        using var skinPaint = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(32, 32), 31,
            [new(255, 255, 255, 10), new(190, 244, 255, 50), new(255, 200, 240, 165), new(255, 255, 255, 230)],
            [0, 0.66f, 0.9f, 1], SKShaderTileMode.Clamp)
        };
        canvas.DrawCircle(32, 32, 31, skinPaint);
        using var shinePaint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawOval(20, 18, 7, 4.5f, shinePaint);
    });

    static readonly Gradient FadeInAndOut = new((0, Color.Clear), (0.15f, Color.White),
        (0.8f, Color.White), (1, Color.Clear));

    public static void SetUpPetals(ParticleSystem particles)
    {
        SetUp(particles, particlesPerSecond: 3.2f, lifetime: (8, 12), size: (0.12f, 0.24f));
        (particles.Acceleration, particles.SwaySpeed, particles.Spin) = (new(0.35f, 0, -0.5f), 0.35f, (-90, 90));
        (particles.Pictures, particles.Colors) =
            ([Petal], [Color.Parse("#FFFFFF"), Color.Parse("#FFB4C6"), Color.Parse("#FF9AB4")]);
    }

    public static void SetUpLeaves(ParticleSystem particles)
    {
        SetUp(particles, particlesPerSecond: 2, lifetime: (9, 12), size: (0.1f, 0.17f));
        (particles.Acceleration, particles.SwaySpeed, particles.Spin) = (new(0.2f, 0, -0.45f), 0.4f, (-60, 60));
        (particles.Pictures, particles.Colors) =
            ([Leaf], [Color.Parse("#D8EE80"), Color.Parse("#8CC968"), Color.Parse("#F0E27C")]);
    }

    public static void SetUpSnow(ParticleSystem particles)
    {
        SetUp(particles, particlesPerSecond: 7, lifetime: (8, 12), size: (0.06f, 0.2f));
        (particles.Acceleration, particles.SwaySpeed, particles.Spin) = (new(0.1f, 0, -0.6f), 0.25f, (-40, 40));
        particles.Pictures = [ParticlePictures.Dot, ParticlePictures.Dot, Snowflake];
    }

    public static void SetUpBubbles(ParticleSystem particles)
    {
        SetUp(particles, particlesPerSecond: 1.8f, lifetime: (8, 12), size: (0.12f, 0.5f));
        (particles.Acceleration, particles.SwaySpeed, particles.Pictures) = (new(0.1f, 0, 0.28f), 0.2f, [Bubble]);
        particles.ColorOverLife = new((0, Color.Clear), (0.1f, Color.White), (0.99f, Color.White), (1, Color.Clear));
    }

    public static void SetUpDust(ParticleSystem particles)
    {
        SetUp(particles, particlesPerSecond: 4, lifetime: (8, 14), size: (0.06f, 0.16f));
        (particles.Acceleration, particles.SwaySpeed, particles.Glow) = (new(0.05f, 0, 0.06f), 0.14f, 0.9f);
        particles.Colors = [Color.Parse("#FFE9B0"), Color.Parse("#FFD48A")];
    }

    public static void SetUpSparks(ParticleSystem particles)
    {
        SetUp(particles, particlesPerSecond: 4, lifetime: (5, 9), size: (0.08f, 0.2f));
        (particles.Acceleration, particles.SwaySpeed, particles.Glow) = (new(0.08f, 0, 0.22f), 0.3f, 1);
        particles.Colors = [Color.Parse("#FFD36B"), Color.Parse("#FF9A48")];
    }

    public static void SetUpSteam(ParticleSystem particles)
    {
        SetUp(particles, particlesPerSecond: 3, lifetime: (4, 6), size: (0.8f, 1.6f));
        // The steam rises from pots on both sides behind the table.
        particles.EmissionShape = random =>
            (new((random.Next(2) * 2 - 1) * (4 + random.NextSingle() * 4.5f), 0, 3.2f), Vector3.UnitZ);
        (particles.Acceleration, particles.SwaySpeed, particles.SizeOverLife) =
            (new(0.05f, 0, 0.35f), 0.12f, new([(0, 0.4f), (1, 1.4f)]));
        particles.ColorOverLife = new((0, Color.Clear), (0.3f, Color.White.WithAlpha(0.28f)), (1, Color.Clear));
    }

    static void SetUp(ParticleSystem particles, float particlesPerSecond, RandomRange lifetime, RandomRange size)
    {
        (particles.ParticlesPerSecond, particles.Lifetime, particles.Size, particles.Speed,
            particles.EmissionShape, particles.Drag) =
            (particlesPerSecond, lifetime, size, 0, StartBox, 0.9f);
        particles.ColorOverLife = FadeInAndOut;
    }

    static Sprite CreateSprite(float width, float height, string svgPath) => new(width, height, canvas =>
    {
        using var shape = SKPath.ParseSvgPathData(svgPath);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawPath(shape, paint);
    });

    static void DrawIcon(this SKCanvas canvas, string iconName, float size)
    {
        canvas.Scale(size / Icons.Size);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawPath(Icons.Get(iconName), paint);
    }
}
