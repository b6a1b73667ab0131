/*
 * Builds delegates that pick a random start position and direction for a new particle in the space
 * of its particle system. Each factory method only captures its parameters, and random numbers are
 * drawn when the particle system calls the delegate, once per particle. The shapes share two
 * helpers that return directions of length 1, so the particle's speed is not changed.
 */
namespace Korvu.Engine.Effects;

public static class EmissionShapes
{
    public static EmissionShape Ball(float radius = 0) => random =>
    {
        var direction = GetRandomDirection(random);
        // Volume grows with the cube of the radius, so the cube root spreads the particles evenly.
        // A random 0.125 gives half the radius, and the inner half thus gets an eighth of the
        // particles.
        return (direction * radius * MathF.Cbrt(random.NextSingle()), direction);
    };

    public static EmissionShape Shell(float radius) => random =>
    {
        var direction = GetRandomDirection(random);
        return (direction * radius, direction);
    };

    public static EmissionShape Cone(float maxTiltDegrees, float radius = 0) => random =>
    {
        var outwards = GetRandomHorizontalDirection(random);
        // Without the square root, directions would crowd around the axis. A random 0.25 already
        // gives half of the maximum tilt.
        var tilt = maxTiltDegrees * MathF.PI / 180 * MathF.Sqrt(random.NextSingle());
        return (outwards * radius * MathF.Sqrt(random.NextSingle()),
            outwards * MathF.Sin(tilt) + Vector3.UnitY * MathF.Cos(tilt));
    };

    public static EmissionShape Ring(float radius) => random =>
    {
        var outwards = GetRandomHorizontalDirection(random);
        return (outwards * radius, outwards);
    };

    /// <summary>Stands upright in the XY plane and opens upwards.</summary>
    public static EmissionShape Fan(float degrees = 360, float radius = 0) => random =>
    {
        var (sine, cosine) = MathF.SinCos((random.NextSingle() - 0.5f) * degrees * MathF.PI / 180);
        var direction = new Vector3(sine, cosine, 0);
        return (direction * radius, direction);
    };

    public static EmissionShape Box(Vector3 size) => random =>
        (size * new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f),
            Vector3.UnitY);

    static Vector3 GetRandomDirection(Random random)
    {
        // Slices of equal height have equal area on a sphere, so a uniform height from -1 to 1
        // favours no direction, not even the poles.
        var height = random.NextSingle() * 2 - 1;
        return GetRandomHorizontalDirection(random) * MathF.Sqrt(1 - height * height) + Vector3.UnitY * height;
    }

    static Vector3 GetRandomHorizontalDirection(Random random)
    {
        var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(sine, 0, cosine);
    }
}
