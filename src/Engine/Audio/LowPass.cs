namespace Korvu.Engine.Audio;

/// <summary>Removes high frequencies, as if the sound came through a wall.</summary>
public sealed class LowPass : MixerEffect
{
    const float MaxCutoff = 20000;

    float left, right, left2, right2;

    /// <summary>Frequencies above this one get quieter, in Hz.</summary>
    public float Cutoff { get; set; } = MaxCutoff;

    protected internal override void Apply(Span<float> block)
    {
        if (Cutoff >= MaxCutoff)
            return;
        var smoothing = 1 - MathF.Exp(-MathF.Tau * Math.Max(20, Cutoff) / Sound.Rate);
        for (var i = 0; i < block.Length; i += 2)
        {
            left += (block[i] - left) * smoothing;
            right += (block[i + 1] - right) * smoothing;
            block[i] = left2 += (left - left2) * smoothing;
            block[i + 1] = right2 += (right - right2) * smoothing;
        }
    }
}
