namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// Smooth random values from 0 to 1: nearby points have similar values. Idle: only <see cref="ShakeTextMeshEffect"/>
/// uses it.
/// </summary>
static class Noise
{
    public static float At(float x, float y)
    {
        var (left, lower) = (MathF.Floor(x), MathF.Floor(y));
        var (alongX, alongY) = (Soften(x - left), Soften(y - lower));
        return float.Lerp(
            float.Lerp(Corner(left, lower), Corner(left + 1, lower), alongX),
            float.Lerp(Corner(left, lower + 1), Corner(left + 1, lower + 1), alongX), alongY);
    }

    static float Soften(float t) => t * t * (3 - 2 * t);

    static float Corner(float x, float y)
    {
        var bits = (uint)(int)x * 0x8DA6B343 ^ (uint)(int)y * 0xD8163841;
        bits = (bits ^ bits >> 15) * 0x2C1B3C6D;
        bits = (bits ^ bits >> 12) * 0x297A2D39;
        return (bits ^ bits >> 15) / (float)uint.MaxValue;
    }
}
