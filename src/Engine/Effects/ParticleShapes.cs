namespace Korvu.Engine.Effects;

/// <summary>Common shapes from which particles start. With a negative speed the particles move inwards.</summary>
public static class ParticleShapes
{
    /// <summary>From a point, or from a random point in a sphere, outwards.</summary>
    public static ParticleShape Ball(float radius = 0) => random =>
    {
        var direction = RandomDirection(random);
        return (direction * radius * MathF.Cbrt(random.NextSingle()), direction);
    };

    /// <summary>From the surface of a sphere outwards.</summary>
    public static ParticleShape Shell(float radius) => random =>
    {
        var direction = RandomDirection(random);
        return (direction * radius, direction);
    };

    /// <summary>Upwards from a disc, with at most this deviation in degrees.</summary>
    public static ParticleShape Cone(float degrees, float radius = 0) => random =>
    {
        var outwards = RandomHorizontal(random);
        var tilt = degrees * MathF.PI / 180 * MathF.Sqrt(random.NextSingle());
        return (outwards * radius * MathF.Sqrt(random.NextSingle()),
            outwards * MathF.Sin(tilt) + Vector3.UnitY * MathF.Cos(tilt));
    };

    /// <summary>From a circle on the ground outwards.</summary>
    public static ParticleShape Ring(float radius) => random =>
    {
        var outwards = RandomHorizontal(random);
        return (outwards * radius, outwards);
    };

    /// <summary>
    /// Upwards from a point, in a flat fan that faces the viewer. With 360 degrees, the particles start in all
    /// directions. Useful on canvases.
    /// </summary>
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
        return RandomHorizontal(random) * MathF.Sqrt(1 - height * height) + Vector3.UnitY * height;
    }

    static Vector3 RandomHorizontal(Random random)
    {
        var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(sine, 0, cosine);
    }
}
