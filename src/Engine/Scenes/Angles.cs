namespace Korvu.Engine.Scenes;

/// <summary>
/// Converts rotations to and from Euler angles in degrees. An object turns around z first, then around x and y.
/// </summary>
public static class Angles
{
    const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Vector3 FromRotation(Quaternion q)
    {
        var sineOfX = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        // When an object faces straight up or down, y and z have the same effect, so z is set to 0.
        var (y, z) = MathF.Abs(sineOfX) > 0.99999f
            ? (2 * MathF.Atan2(q.Y, q.W), 0f)
            : (MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
                MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)));
        return new Vector3(Wrap(MathF.Asin(sineOfX) / Degree), Wrap(y / Degree), Wrap(z / Degree));
    }

    /// <summary>Converts an angle to the range from 0 to 360.</summary>
    public static float Wrap(float degrees) => (degrees % 360 + 360) % 360;
}
