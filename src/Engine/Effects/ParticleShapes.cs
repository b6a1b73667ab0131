namespace Korvu.Engine.Effects;

/// <summary>Shapes from which particles start. A negative speed reverses the directions described here.</summary>
public static class ParticleShapes
{
    /// <summary>Outwards from a random point in a sphere. With radius 0, all particles start in its centre.</summary>
    public static ParticleShape Ball(float radius = 0) => random =>
    {
        var direction = RandomDirection(random);
        return (direction * radius * MathF.Cbrt(random.NextSingle()), direction);
    };

    /// <summary>Outwards from the surface of a sphere.</summary>
    public static ParticleShape Shell(float radius) => random =>
    {
        var direction = RandomDirection(random);
        return (direction * radius, direction);
    };

    /// <summary>Upwards from a horizontal disc. The directions deviate randomly by up to <c>degrees</c>.</summary>
    public static ParticleShape Cone(float degrees, float radius = 0) => random =>
    {
        var outwards = RandomHorizontalDirection(random);
        var tilt = degrees * MathF.PI / 180 * MathF.Sqrt(random.NextSingle());
        return (outwards * radius * MathF.Sqrt(random.NextSingle()),
            outwards * MathF.Sin(tilt) + Vector3.UnitY * MathF.Cos(tilt));
    };

    /// <summary>Outwards from a horizontal circle.</summary>
    public static ParticleShape Ring(float radius) => random =>
    {
        var outwards = RandomHorizontalDirection(random);
        return (outwards * radius, outwards);
    };

    /// <summary>Upwards within a flat fan that faces the viewer. 360 degrees make a full circle.</summary>
    public static ParticleShape Fan(float degrees = 360, float radius = 0) => random =>
    {
        var (sine, cosine) = MathF.SinCos((random.NextSingle() - 0.5f) * degrees * MathF.PI / 180);
        var direction = new Vector3(sine, cosine, 0);
        return (direction * radius, direction);
    };

    /// <summary>Upwards from a random point in a box.</summary>
    public static ParticleShape Box(Vector3 size) => random =>
        (size * new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f),
            Vector3.UnitY);

    static Vector3 RandomDirection(Random random)
    {
        var height = random.NextSingle() * 2 - 1;
        return RandomHorizontalDirection(random) * MathF.Sqrt(1 - height * height) + Vector3.UnitY * height;
    }

    static Vector3 RandomHorizontalDirection(Random random)
    {
        var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(sine, 0, cosine);
    }
}
