/*
 * Hashes the four grid corners around a point and blends the results, so the same point gives the
 * same value in each frame without stored state.
 */
namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Smooth random values from 0 to 1: nearby points have similar values.</summary>
static class Noise
{
    public static float GetValue(float x, float y)
    {
        var (left, bottom) = (MathF.Floor(x), MathF.Floor(y));
        var (blendX, blendY) = (SmoothStep(x - left), SmoothStep(y - bottom));
        return float.Lerp(
            float.Lerp(GetGridValue(left, bottom), GetGridValue(left + 1, bottom), blendX),
            float.Lerp(GetGridValue(left, bottom + 1), GetGridValue(left + 1, bottom + 1), blendX), blendY);
    }

    /// <summary>
    /// The slope is 0 at both ends, so there is no kink where one grid cell meets the next; 0.25
    /// gives 0.15625.
    /// </summary>
    static float SmoothStep(float t) => t * t * (3 - 2 * t);

    static float GetGridValue(float x, float y)
    {
        var bits = (uint)(int)x * 0x8DA6B343 ^ (uint)(int)y * 0xD8163841;
        bits = (bits ^ bits >> 15) * 0x2C1B3C6D;
        bits = (bits ^ bits >> 12) * 0x297A2D39;
        return (bits ^ bits >> 15) / (float)uint.MaxValue;
    }
}
