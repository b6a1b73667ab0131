namespace Korvu.Engine.Audio;

/// <summary>A volume that moves gradually to a new value.</summary>
struct Fade(float value)
{
    float level = value, targetLevel = value, stepPerSample;

    public readonly bool IsSilent => level == 0 && targetLevel == 0;

    public void FadeTo(float newLevel, float seconds)
    {
        targetLevel = newLevel;
        stepPerSample = seconds <= 0 ? 1 : Math.Abs(newLevel - level) / (seconds * Sound.SampleRate);
    }

    public float NextVolume()
    {
        if (level == targetLevel)
            return level is 0 or 1 ? level : EqualPowerVolume();
        level = level < targetLevel
            ? Math.Min(targetLevel, level + stepPerSample)
            : Math.Max(targetLevel, level - stepPerSample);
        return EqualPowerVolume();
    }

    /// <summary>While one sound fades into another, this curve keeps their total loudness the same.</summary>
    readonly float EqualPowerVolume() => MathF.Sin(level * MathF.PI / 2);
}
