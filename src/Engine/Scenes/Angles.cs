namespace Korvu.Engine.Scenes;

/// <summary>Converts rotations to and from Euler angles in degrees, which are applied in the order z, x, y.</summary>
public static class Angles
{
    const float RadiansPerDegree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(
            degrees.Y * RadiansPerDegree, degrees.X * RadiansPerDegree, degrees.Z * RadiansPerDegree);

    public static Vector3 FromRotation(Quaternion q)
    {
        var sineOfX = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        // When an object faces straight up or down, y and z have the same effect, so z is set to 0.
        var (y, z) = MathF.Abs(sineOfX) > 0.99999f
            ? (2 * MathF.Atan2(q.Y, q.W), 0f)
            : (MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
                MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)));
        return new Vector3(
            Wrap(MathF.Asin(sineOfX) / RadiansPerDegree), Wrap(y / RadiansPerDegree), Wrap(z / RadiansPerDegree));
    }

    public static float Wrap(float degrees) => (degrees % 360 + 360) % 360;
}
