namespace Korvu.Engine.Audio;

/// <summary>A loudness on its way to another one.</summary>
struct Fade(float value)
{
    float value = value, target = value, step;

    public readonly bool IsSilent => value == 0 && target == 0;

    public void To(float loudness, float seconds)
    {
        target = loudness;
        step = seconds <= 0 ? 1 : Math.Abs(loudness - value) / (seconds * Sound.Rate);
    }

    /// <summary>
    /// The loudness at the next sample. Two pieces in a cross-fade keep their common power, not their common volume.
    /// </summary>
    public float Next()
    {
        if (value == target)
            return value is 0 or 1 ? value : Shape();
        value = value < target ? Math.Min(target, value + step) : Math.Max(target, value - step);
        return Shape();
    }

    readonly float Shape() => MathF.Sin(value * MathF.PI / 2);
}
