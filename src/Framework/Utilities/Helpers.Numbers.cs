using Korvu.Engine.Rendering;

namespace Quorvell;

public static partial class Helpers
{
    /// <param name="smoothing">The fraction of the distance that is covered in one second.</param>
    public static float ExponentialDecayLerp(float a, float b, float deltaTime, float smoothing) =>
        float.Lerp(a, b, ClampedStepFraction(deltaTime, smoothing));

    public static Vector2 ExponentialDecayLerp(Vector2 a, Vector2 b, float deltaTime, float smoothing) =>
        Vector2.Lerp(a, b, ClampedStepFraction(deltaTime, smoothing));

    public static Vector3 ExponentialDecayLerp(Vector3 a, Vector3 b, float deltaTime, float smoothing) =>
        Vector3.Lerp(a, b, ClampedStepFraction(deltaTime, smoothing));

    public static Quaternion ExponentialDecayLerp(Quaternion a, Quaternion b, float deltaTime, float smoothing) =>
        Quaternion.Lerp(a, b, ClampedStepFraction(deltaTime, smoothing));

    public static float ExponentialDecayLerpAngle(float a, float b, float deltaTime, float smoothing)
    {
        var difference = b - a - MathF.Floor((b - a) / 360) * 360;
        return a + (difference > 180 ? difference - 360 : difference) * ClampedStepFraction(deltaTime, smoothing);
    }

    public static Vector2 ExponentialDecaySlerp(Vector2 a, Vector2 b, float deltaTime, float smoothing) =>
        Slerp(a, b, StepFraction(deltaTime, smoothing));

    /// <summary>Both vectors must have the length 1, and they must not be opposite.</summary>
    /// <param name="percent">From 0 to 1.</param>
    public static Vector2 Slerp(Vector2 start, Vector2 end, float percent)
    {
        var dot = Math.Clamp(Vector2.Dot(start, end), -1, 1);
        var perpendicular = end - start * dot;
        perpendicular = perpendicular.Length() > 1e-5f ? Vector2.Normalize(perpendicular) : Vector2.Zero;
        var (sine, cosine) = MathF.SinCos(MathF.Acos(dot) * percent);
        return start * cosine + perpendicular * sine;
    }

    public static float ScalarProjection(float vecX, float vecY, float dirX, float dirY, bool isDirNormalised) =>
        Vector2Dot(vecX, vecY, dirX, dirY) / (isDirNormalised ? 1 : new Vector2(dirX, dirY).Length());

    public static float Vector2Dot(float vec1X, float vec1Y, float vec2X, float vec2Y) => vec1X * vec2X + vec1Y * vec2Y;

    public static float Attenuation_RadiusFalloff(float _radius, float _falloff, Vector3 _fromPos, Vector3 _toPos) =>
        Attenuate(Vector3.Distance(_fromPos, _toPos) / _radius, _falloff);

    public static float Attenuation_InnerOuterRadiusFalloff(
        float _outerRadius, float _innerRadius, float _falloff, Vector3 _fromPos, Vector3 _toPos) =>
        Attenuate((Vector3.Distance(_fromPos, _toPos) - _innerRadius) / (_outerRadius - _innerRadius), _falloff);

    public static Color ColourWithAlpha(Color color, float a) => color.WithAlpha(a);

    public static int GetTotalCoinMultiplier() => 1;

    /// <summary>
    /// The result falls from 1 at the inner radius (or centre) to 0. With a falloff of 0.25 it reaches 0 at the outer
    /// radius, with a smaller falloff farther away.
    /// </summary>
    /// <param name="relativeDistance">0 at the inner radius (or centre), and 1 at the outer radius.</param>
    static float Attenuate(float relativeDistance, float falloff) =>
        Math.Max((1 / ((relativeDistance + 1) * (relativeDistance + 1)) - falloff) / (1 - falloff), 0);

    static float StepFraction(float deltaTime, float smoothing) => 1 - MathF.Pow(1 - smoothing, deltaTime);

    static float ClampedStepFraction(float deltaTime, float smoothing) =>
        Math.Clamp(StepFraction(deltaTime, smoothing), 0, 1);
}
