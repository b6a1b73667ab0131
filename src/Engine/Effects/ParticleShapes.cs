namespace Korvu.Engine.Effects;

/// <summary>The usual places for particles to come from. A negative speed draws them inwards.</summary>
public static class ParticleShapes
{
    /// <summary>From one point, or from anywhere in a ball around it, outwards.</summary>
    public static ParticleShape Ball(float radius = 0) => random =>
    {
        var direction = AnyDirection(random);
        return (direction * radius * MathF.Cbrt(random.NextSingle()), direction);
    };

    /// <summary>From the skin of a ball outwards.</summary>
    public static ParticleShape Shell(float radius) => random =>
    {
        var direction = AnyDirection(random);
        return (direction * radius, direction);
    };

    /// <summary>Upwards from a flat disc, at most this many degrees aside.</summary>
    public static ParticleShape Cone(float degrees, float radius = 0) => random =>
    {
        var aside = Around(random);
        var tilt = degrees * MathF.PI / 180 * MathF.Sqrt(random.NextSingle());
        return (aside * radius * MathF.Sqrt(random.NextSingle()),
            aside * MathF.Sin(tilt) + Vector3.UnitY * MathF.Cos(tilt));
    };

    /// <summary>From a flat circle on the ground outwards.</summary>
    public static ParticleShape Ring(float radius) => random =>
    {
        var aside = Around(random);
        return (aside * radius, aside);
    };

    /// <summary>
    /// Upright like a fan, seen from the front: around the way up, in all directions with 360 degrees. This is the one
    /// for canvases.
    /// </summary>
    public static ParticleShape Fan(float degrees = 360, float radius = 0) => random =>
    {
        var (sine, cosine) = MathF.SinCos((random.NextSingle() - 0.5f) * degrees * MathF.PI / 180);
        var direction = new Vector3(sine, cosine, 0);
        return (direction * radius, direction);
    };

    /// <summary>Upwards from anywhere in a box.</summary>
    public static ParticleShape Box(Vector3 size) => random =>
        (size * new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f),
            Vector3.UnitY);

    static Vector3 AnyDirection(Random random)
    {
        var height = random.NextSingle() * 2 - 1;
        return Around(random) * MathF.Sqrt(1 - height * height) + Vector3.UnitY * height;
    }

    static Vector3 Around(Random random)
    {
        var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(sine, 0, cosine);
    }
}
