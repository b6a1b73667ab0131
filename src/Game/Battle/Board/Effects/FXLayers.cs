/*
 * Offers recipes for particle layers: each factory returns a delegate, and nothing is set until
 * that delegate runs on a particle system. Inside it, SetUp comes first, directly or through one
 * of the two helpers for single and scattered particles, and the lines after it add to or replace
 * its values. At and With wrap a finished recipe to move it or to change details. Ranges such as
 * (speed * 0.5f, speed) give the lowest and highest value for a particle.
 */
using Korvu.Engine.Effects;

namespace Korvu.FX;

/// <summary>
/// Sets up particle systems, which are the layers of an effect. On the board, z points to the top of the screen, and y
/// towards the camera.
/// </summary>
static class FXLayers
{
    /// <summary>
    /// Starts at half size, overshoots to 114% after 16% of the life, rests at full size until 80%,
    /// and shrinks to a tenth.
    /// </summary>
    static readonly Engine.Animation.Curve PopCurve = new([(0, 0.5f), (0.16f, 1.14f), (0.3f, 1), (0.8f, 1), (1, 0.1f)]);
    static readonly Engine.Animation.Curve GrowCurve = new([(0, 0.2f), (1, 1)], startSlope: 3);
    static readonly Engine.Animation.Curve ShrinkCurve = new([(0, 1), (1, 0)]);
    static readonly Gradient FadeAtEnd = new((0, Color.White), (0.75f, Color.White), (1, Color.Clear));

    /// <summary>
    /// The picture tilts by a random angle of up to maxRandomTilt to either side, and stays upright
    /// with the default of 0.
    /// </summary>
    public static Action<ParticleSystem> PopUp(Sprite picture, float size, float seconds, string color = "#FFFFFF",
        float maxRandomTilt = 0, float delay = 0) => layer =>
        {
            SetUpSingleParticle(layer, picture, size, seconds, color, delay);
            (layer.SizeOverLife, layer.ColorOverLife, layer.Angle) =
                (PopCurve, FadeAtEnd, (-maxRandomTilt, maxRandomTilt));
        };

    public static Action<ParticleSystem> Flash(float size, string color, float seconds = 0.25f, float delay = 0) =>
        layer =>
        {
            SetUpSingleParticle(layer, ParticlePictures.Glow, size, seconds, color, delay);
            layer.Glow = 1;
        };

    public static Action<ParticleSystem> Shockwave(float size, string color, float seconds = 0.4f, float delay = 0,
        int count = 1) => layer =>
        {
            SetUpSingleParticle(layer, ParticlePictures.Ring, size, seconds, color, delay);
            // Replaces the single burst from the setup. A count of 3 sends rings at 0, 0.12 and
            // 0.24 seconds.
            layer.Bursts = [.. Enumerable.Range(0, count).Select(i => new Burst(Time: i * 0.12f, Count: 1))];
            layer.SizeOverLife = GrowCurve;
        };

    public static Action<ParticleSystem> Sparks(int count, float speed, float size, string[] colors,
        float seconds = 0.4f, float delay = 0) => layer =>
        {
            // The sparks fly at half to full speed, so a speed of 6 gives 3 to 6. The lines below
            // stretch them along their way and let drag slow them down.
            SetUpScatteredParticles(layer, count, (speed * 0.5f, speed), (size * 0.6f, size), colors, seconds, delay);
            (layer.Facing, layer.MotionBlurSeconds, layer.Glow, layer.Drag, layer.Pictures) =
                (ParticleFacing.AlongMotion, 0.05f, 0.8f, 4, [ParticlePictures.Dot]);
        };

    public static Action<ParticleSystem> Debris(Sprite picture, int count, float speed, float size, string[] colors,
        float seconds = 0.7f, float delay = 0) => layer =>
        {
            // The negative z of the acceleration pulls the pieces towards the bottom of the
            // screen, while they turn up to 420 degrees per second either way.
            SetUpScatteredParticles(layer, count, (speed * 0.6f, speed), (size * 0.7f, size), colors, seconds, delay);
            (layer.Pictures, layer.Acceleration, layer.Spin, layer.Angle, layer.ColorOverLife) =
                ([picture], new(0, 0, -7), (-420, 420), (0, 360), FadeAtEnd);
        };

    public static Action<ParticleSystem> Smoke(int count, float speed, float size, string[] colors,
        float seconds = 0.6f, float delay = 0) => layer =>
        {
            SetUpScatteredParticles(layer, count, (speed * 0.4f, speed), (size * 0.6f, size), colors, seconds, delay);
            (layer.Pictures, layer.Drag, layer.Angle, layer.ColorOverLife) =
                ([FXPictures.Puff], 4, (0, 360), FadeAtEnd);
            // A puff swells to full size in the first quarter of its life, then shrinks to
            // nothing.
            layer.SizeOverLife = new([(0, 0.4f), (0.25f, 1), (1, 0)]);
        };

    /// <summary>With a negative speed, the particles fall.</summary>
    public static Action<ParticleSystem> Rise(Sprite picture, int count, float speed, float size, string[] colors,
        float seconds = 0.9f, float width = 0.9f, float delay = 0) => layer =>
        {
            // The count is spread over 0.45 seconds instead of one burst: 9 particles make a rate
            // of 20 per second.
            SetUp(layer, [picture], colors, delay);
            (layer.ParticlesPerSecond, layer.Duration, layer.Lifetime) =
                (count / 0.45f, 0.45f, (seconds * 0.7f, seconds));
            // Rising particles start mostly below the centre, with z from -0.72 to 0.18, and
            // falling ones mostly above it, from -0.09 to 0.81. The direction stays upwards in
            // both cases, as the sign of the speed turns it round.
            layer.EmissionShape = random =>
                (new((random.NextSingle() - 0.5f) * width, 0, (random.NextSingle() - (speed > 0 ? 0.8f : 0.1f)) * 0.9f),
                    Vector3.UnitZ);
            (layer.Speed, layer.Size, layer.SizeOverLife, layer.ColorOverLife) =
                ((speed * 0.7f, speed), (size * 0.7f, size), PopCurve, FadeAtEnd);
        };

    public static Action<ParticleSystem> Orbit(Sprite picture, int count, float radius, float degreesPerSecond,
        float size, string[] colors, float seconds, bool loops = false, float offsetZ = 0) => layer =>
        {
            // Lifetime and duration are equal, so in a loop the next burst comes when the last
            // particles end. A looping orbit also keeps its full colour, because fading would show
            // as a gap at each repeat.
            SetUp(layer, [picture], colors, delay: 0);
            (layer.Bursts, layer.Lifetime, layer.Duration, layer.Loops, layer.ParticlesMoveWithObject) =
                ([new(Time: 0, count)], seconds, seconds, loops, true);
            // Belongs to one run of the recipe, so layers built from the same delegate count
            // separately. With a count of 4, the particles start at 0, 90, 180 and 270 degrees,
            // the first at the top, and the remainder brings later bursts back to the same places.
            // They have no speed of their own; only OrbitSpeed moves them.
            var nextIndex = 0;
            layer.EmissionShape = _ =>
            {
                var (sine, cosine) = MathF.SinCos(nextIndex++ % count * MathF.Tau / count);
                return (new Vector3(sine, 0, cosine) * radius, Vector3.Zero);
            };
            (layer.Speed, layer.Size, layer.OrbitSpeed, layer.ColorOverLife) =
                (0, size, degreesPerSecond, loops ? new((0, Color.White), (1, Color.White)) : FadeAtEnd);
            // Adds to the position instead of setting it, so that an offset from At is kept.
            layer.Object.LocalPosition += new Vector3(0, 0, offsetZ);
        };

    public static Action<ParticleSystem> Stream(Sprite picture, float particlesPerSecond, Vector3 boxSize,
        Vector3 acceleration, RandomRange size,
        string[] colors, RandomRange seconds, float glow = 0) => layer =>
        {
            SetUp(layer, [picture], colors, delay: 0);
            (layer.Loops, layer.ParticlesPerSecond, layer.EmissionShape, layer.Speed, layer.Acceleration) =
                (true, particlesPerSecond, EmissionShapes.Box(boxSize), 0, acceleration);
            (layer.Size, layer.Lifetime, layer.Glow, layer.ParticlesMoveWithObject) = (size, seconds, glow, true);
            // Particles appear anywhere in the box, so they fade in over the first fifth of their
            // life and out after 70%, which hides sudden starts and ends.
            layer.ColorOverLife = new((0, Color.Clear), (0.2f, Color.White), (0.7f, Color.White), (1, Color.Clear));
        };

    public static Action<ParticleSystem> AttachedPicture(Sprite picture, float size, string color,
        float degreesPerSecond = 0,
        float glow = 0) => layer =>
        {
            // One particle that lives for 3 seconds and follows the object. Its colour does not
            // change, so it ends without fading; a caller who wants otherwise can use With.
            SetUp(layer, [picture], [color], delay: 0);
            (layer.Bursts, layer.Lifetime, layer.Duration, layer.Speed, layer.Size) =
                ([new(Time: 0, Count: 1)], 3, 3, 0, size);
            (layer.ParticlesMoveWithObject, layer.Spin, layer.Glow, layer.ColorOverLife) =
                (true, degreesPerSecond, glow, new((0, Color.White), (1, Color.White)));
        };

    public static Action<ParticleSystem> Trail(Sprite picture, float particlesPerUnit, float size, string[] colors,
        float seconds = 0.35f, float glow = 1) => layer =>
        {
            // Particles come both by distance and by time, so an object that rests still gives off
            // 14 per second.
            SetUp(layer, [picture], colors, delay: 0);
            (layer.Duration, layer.ParticlesPerUnitMoved, layer.ParticlesPerSecond, layer.EmissionShape, layer.Speed) =
                (3, particlesPerUnit, 14, EmissionShapes.Ball(size * 0.2f), 0.4f);
            (layer.Size, layer.Lifetime, layer.Glow, layer.SizeOverLife, layer.Angle) =
                ((size * 0.6f, size), (seconds * 0.6f, seconds), glow, ShrinkCurve, (0, 360));
        };

    /// <summary>
    /// Takes z before y, because x and z span the board and a height is rarely needed. The offset
    /// is applied before the recipe runs, and offsets of nested calls add up.
    /// </summary>
    public static Action<ParticleSystem> At(this Action<ParticleSystem> build, float x, float z, float y = 0) =>
        layer =>
        {
            layer.Object.LocalPosition += new Vector3(x, y, z);
            build(layer);
        };

    /// <summary>
    /// Joined delegates run in order, so configure comes last and its values win.
    /// </summary>
    public static Action<ParticleSystem> With(this Action<ParticleSystem> build, Action<ParticleSystem> configure) =>
        build + configure;

    static void SetUpSingleParticle(ParticleSystem layer, Sprite picture, float size, float seconds, string color,
        float delay)
    {
        SetUp(layer, [picture], [color], delay);
        (layer.Bursts, layer.Lifetime, layer.Speed, layer.Size, layer.Duration) =
            ([new(Time: 0, Count: 1)], seconds, 0, size, 0.3f);
    }

    /// <summary>
    /// The dot is only a default, which Debris and Smoke replace. Particles live for 60 to 100% of
    /// the given seconds: 0.4 gives 0.24 to 0.4.
    /// </summary>
    static void SetUpScatteredParticles(ParticleSystem layer, int count, RandomRange speed, RandomRange size,
        string[] colors, float seconds, float delay)
    {
        SetUp(layer, [ParticlePictures.Dot], colors, delay);
        (layer.Bursts, layer.EmissionShape, layer.Speed, layer.Size, layer.Lifetime, layer.Duration) =
            ([new(Time: 0, count)], EmissionShapes.Ring(0.12f), speed, size, (seconds * 0.6f, seconds), 0.1f);
    }

    /// <summary>
    /// Has to run before a recipe's own settings, since it would overwrite them. The order puts the
    /// layers above the fighters' numbers and below the hand.
    /// </summary>
    static void SetUp(ParticleSystem layer, Sprite[] pictures, string[] colors, float delay) =>
        (layer.Pictures, layer.Colors, layer.Delay, layer.Order) =
            (pictures, Array.ConvertAll(colors, Color.Parse), delay, DrawingOrder.Effects);
}
