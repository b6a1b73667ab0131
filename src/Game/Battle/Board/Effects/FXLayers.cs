using Korvu.Engine.Effects;

namespace Korvu.FX;

/// <summary>
/// The layers of which effects consist. Each method returns a function that turns a particle system into such a layer.
/// Coordinates are those of the board: z points to the top of the screen, and y towards the camera. A fighter is almost
/// two units high.
/// </summary>
static class FXLayers
{
    static readonly Engine.Animation.Curve PopCurve = new([(0, 0.5f), (0.16f, 1.14f), (0.3f, 1), (0.8f, 1), (1, 0.1f)]);
    static readonly Engine.Animation.Curve GrowCurve = new([(0, 0.2f), (1, 1)], startSlope: 3);
    static readonly Engine.Animation.Curve ShrinkCurve = new([(0, 1), (1, 0)]);
    static readonly Gradient FadeAtEnd = new((0, Color.White), (0.75f, Color.White), (1, Color.Clear));

    /// <summary>A picture that pops up, stays for a moment and disappears.</summary>
    public static Action<ParticleSystem> PopUp(Sprite picture, float size, float seconds, string color = "#FFFFFF",
        float maxAngle = 0, float delay = 0) => layer =>
        {
            SetUpSingle(layer, picture, size, seconds, color, delay);
            (layer.SizeOverLife, layer.ColorOverLife, layer.Angle) = (PopCurve, FadeAtEnd, (-maxAngle, maxAngle));
        };

    /// <summary>A soft flash of light.</summary>
    public static Action<ParticleSystem> Flash(float size, string color, float seconds = 0.25f, float delay = 0) =>
        layer =>
        {
            SetUpSingle(layer, ParticlePictures.Glow, size, seconds, color, delay);
            layer.Glow = 1;
        };

    /// <summary>Rings that expand one after the other.</summary>
    public static Action<ParticleSystem> Shockwave(float size, string color, float seconds = 0.4f, float delay = 0,
        int count = 1) => layer =>
        {
            SetUpSingle(layer, ParticlePictures.Ring, size, seconds, color, delay);
            layer.Bursts = [.. Enumerable.Range(0, count).Select(i => new Burst(i * 0.12f, 1))];
            layer.SizeOverLife = GrowCurve;
        };

    /// <summary>Short bright lines that fly in all directions.</summary>
    public static Action<ParticleSystem> Sparks(int count, float speed, float size, string[] colors,
        float seconds = 0.4f, float delay = 0) => layer =>
        {
            SetUpScattered(layer, count, (speed * 0.5f, speed), (size * 0.6f, size), colors, seconds, delay);
            (layer.Facing, layer.StretchSeconds, layer.Glow, layer.Drag, layer.Pictures) =
                (ParticleFacing.Motion, 0.05f, 0.8f, 4, [ParticlePictures.Dot]);
        };

    /// <summary>Solid objects that are thrown up and fall down again.</summary>
    public static Action<ParticleSystem> Debris(Sprite picture, int count, float speed, float size, string[] colors,
        float seconds = 0.7f, float delay = 0) => layer =>
        {
            SetUpScattered(layer, count, (speed * 0.6f, speed), (size * 0.7f, size), colors, seconds, delay);
            (layer.Pictures, layer.Gravity, layer.Spin, layer.Angle, layer.ColorOverLife) =
                ([picture], new(0, 0, -7), (-420, 420), (0, 360), FadeAtEnd);
        };

    /// <summary>Clouds of smoke that spread and shrink.</summary>
    public static Action<ParticleSystem> Smoke(int count, float speed, float size, string[] colors,
        float seconds = 0.6f, float delay = 0) => layer =>
        {
            SetUpScattered(layer, count, (speed * 0.4f, speed), (size * 0.6f, size), colors, seconds, delay);
            (layer.Pictures, layer.Drag, layer.Angle, layer.ColorOverLife) =
                ([FXPictures.Puff], 4, (0, 360), FadeAtEnd);
            layer.SizeOverLife = new([(0, 0.4f), (0.25f, 1), (1, 0)]);
        };

    /// <summary>Objects that rise one after the other, or fall if the speed is negative.</summary>
    public static Action<ParticleSystem> Rise(Sprite picture, int count, float speed, float size, string[] colors,
        float seconds = 0.9f, float width = 0.9f, float delay = 0) => layer =>
        {
            SetUp(layer, [picture], colors, delay);
            (layer.ParticlesPerSecond, layer.Duration, layer.Lifetime) =
                (count / 0.45f, 0.45f, (seconds * 0.7f, seconds));
            layer.Shape = random =>
                (new((random.NextSingle() - 0.5f) * width, 0, (random.NextSingle() - (speed > 0 ? 0.8f : 0.1f)) * 0.9f),
                    Vector3.UnitZ);
            (layer.Speed, layer.Size, layer.SizeOverLife, layer.ColorOverLife) =
                ((speed * 0.7f, speed), (size * 0.7f, size), PopCurve, FadeAtEnd);
        };

    /// <summary>Objects that move in a circle.</summary>
    public static Action<ParticleSystem> Circle(Sprite picture, int count, float radius, float degreesPerSecond,
        float size, string[] colors, float seconds, bool loops = false, float height = 0) => layer =>
        {
            SetUp(layer, [picture], colors, 0);
            (layer.Bursts, layer.Lifetime, layer.Duration, layer.Loops, layer.MovesWithObject) =
                ([new(0, count)], seconds, seconds, loops, true);
            var nextIndex = 0;
            layer.Shape = _ =>
            {
                var (sine, cosine) = MathF.SinCos(nextIndex++ % count * MathF.Tau / count);
                return (new Vector3(sine, 0, cosine) * radius, Vector3.Zero);
            };
            (layer.Speed, layer.Size, layer.OrbitSpeed, layer.ColorOverLife) =
                (0, size, degreesPerSecond, loops ? new((0, Color.White), (1, Color.White)) : FadeAtEnd);
            layer.Object.LocalPosition += new Vector3(0, 0, height);
        };

    /// <summary>Objects that are created continuously while the effect is active.</summary>
    public static Action<ParticleSystem> Stream(Sprite picture, float particlesPerSecond, Vector3 area,
        Vector3 acceleration, RandomRange size,
        string[] colors, RandomRange seconds, float glow = 0) => layer =>
        {
            SetUp(layer, [picture], colors, 0);
            (layer.Loops, layer.ParticlesPerSecond, layer.Shape, layer.Speed, layer.Gravity) =
                (true, particlesPerSecond, ParticleShapes.Box(area), 0, acceleration);
            (layer.Size, layer.Lifetime, layer.Glow, layer.MovesWithObject) = (size, seconds, glow, true);
            layer.ColorOverLife = new((0, Color.Clear), (0.2f, Color.White), (0.7f, Color.White), (1, Color.Clear));
        };

    /// <summary>A single object that moves with the effect, such as a projectile.</summary>
    public static Action<ParticleSystem> Missile(Sprite picture, float size, string color, float spin = 0,
        float glow = 0) => layer =>
        {
            SetUp(layer, [picture], [color], 0);
            (layer.Bursts, layer.Lifetime, layer.Duration, layer.Speed, layer.Size) = ([new(0, 1)], 3, 3, 0, size);
            (layer.MovesWithObject, layer.Spin, layer.Glow, layer.ColorOverLife) =
                (true, spin, glow, new((0, Color.White), (1, Color.White)));
        };

    /// <summary>Particles that a flying object leaves behind.</summary>
    public static Action<ParticleSystem> Trail(Sprite picture, float particlesPerUnit, float size, string[] colors,
        float seconds = 0.35f, float glow = 1) => layer =>
        {
            SetUp(layer, [picture], colors, 0);
            (layer.Duration, layer.ParticlesPerUnit, layer.ParticlesPerSecond, layer.Shape, layer.Speed) =
                (3, particlesPerUnit, 14, ParticleShapes.Ball(size * 0.2f), 0.4f);
            (layer.Size, layer.Lifetime, layer.Glow, layer.SizeOverLife, layer.Angle) =
                ((size * 0.6f, size), (seconds * 0.6f, seconds), glow, ShrinkCurve, (0, 360));
        };

    /// <summary>Moves a layer away from the centre of the effect.</summary>
    public static Action<ParticleSystem> At(this Action<ParticleSystem> build, float x, float z, float y = 0) =>
        layer =>
        {
            layer.Object.LocalPosition += new Vector3(x, y, z);
            build(layer);
        };

    public static Action<ParticleSystem> With(this Action<ParticleSystem> build, Action<ParticleSystem> configure) =>
        build + configure;

    static void SetUpSingle(ParticleSystem layer, Sprite picture, float size, float seconds, string color, float delay)
    {
        SetUp(layer, [picture], [color], delay);
        (layer.Bursts, layer.Lifetime, layer.Speed, layer.Size, layer.Duration) = ([new(0, 1)], seconds, 0, size, 0.3f);
    }

    static void SetUpScattered(ParticleSystem layer, int count, RandomRange speed, RandomRange size, string[] colors,
        float seconds, float delay)
    {
        SetUp(layer, [ParticlePictures.Dot], colors, delay);
        (layer.Bursts, layer.Shape, layer.Speed, layer.Size, layer.Lifetime, layer.Duration) =
            ([new(0, count)], ParticleShapes.Ring(0.12f), speed, size, (seconds * 0.6f, seconds), 0.1f);
    }

    static void SetUp(ParticleSystem layer, Sprite[] pictures, string[] colors, float delay) =>
        (layer.Pictures, layer.Colors, layer.Delay, layer.Order) =
            (pictures, Array.ConvertAll(colors, Color.Parse), delay, DrawingOrder.Effects);
}
