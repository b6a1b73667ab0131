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
        var followRate = 1 - MathF.Exp(-MathF.Tau * Math.Max(20, Cutoff) / Sound.SampleRate);
        for (var i = 0; i < block.Length; i += 2)
        {
            filteredLeft += (block[i] - filteredLeft) * followRate;
            filteredRight += (block[i + 1] - filteredRight) * followRate;
            block[i] = twiceFilteredLeft += (filteredLeft - twiceFilteredLeft) * followRate;
            block[i + 1] = twiceFilteredRight += (filteredRight - twiceFilteredRight) * followRate;
        }
    }
}
