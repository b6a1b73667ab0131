namespace Korvu.Engine.Audio;

/// <summary>A volume that moves gradually to a new value.</summary>
struct Fade(float value)
{
    float value = value, target = value, step;

    public readonly bool IsSilent => value == 0 && target == 0;

    public void FadeTo(float volume, float seconds)
    {
        target = volume;
        step = seconds <= 0 ? 1 : Math.Abs(volume - value) / (seconds * Sound.SampleRate);
    }

    public float NextVolume()
    {
        if (value == target)
            return value is 0 or 1 ? value : EqualPowerVolume();
        value = value < target ? Math.Min(target, value + step) : Math.Max(target, value - step);
        return EqualPowerVolume();
    }

    /// <summary>While one sound fades into another, this curve keeps their total loudness the same.</summary>
    readonly float EqualPowerVolume() => MathF.Sin(value * MathF.PI / 2);
}
