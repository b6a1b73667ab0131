namespace Korvu.Engine.Audio;

/// <summary>Removes high frequencies, as if the sound came through a wall.</summary>
public sealed class LowPass : MixerEffect
{
    const float MaxCutoff = 20000;

    float filteredLeft, filteredRight, twiceFilteredLeft, twiceFilteredRight;

    /// <summary>The frequency in Hz above which the sound gets quieter.</summary>
    public float Cutoff { get; set; } = MaxCutoff;

    protected internal override void Apply(Span<float> block)
    {
        if (Cutoff >= MaxCutoff)
            return;
        var smoothing = 1 - MathF.Exp(-MathF.Tau * Math.Max(20, Cutoff) / Sound.SampleRate);
        for (var i = 0; i < block.Length; i += 2)
        {
            filteredLeft += (block[i] - filteredLeft) * smoothing;
            filteredRight += (block[i + 1] - filteredRight) * smoothing;
            block[i] = twiceFilteredLeft += (filteredLeft - twiceFilteredLeft) * smoothing;
            block[i + 1] = twiceFilteredRight += (filteredRight - twiceFilteredRight) * smoothing;
        }
    }
}
