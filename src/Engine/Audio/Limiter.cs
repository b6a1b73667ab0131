namespace Korvu.Engine.Audio;

/// <summary>
/// Lowers the volume where the mixed sound would be too loud. The sound is delayed by one block, so that the volume
/// can fall gradually before a loud part begins.
/// </summary>
sealed class Limiter
{
    const float MaxPeak = 0.84f;
    /// <summary>How much the volume can rise per block after a loud part.</summary>
    const float MaxGainRise = 0.005f;

    readonly float[] delayedBlock = new float[Mixer.BlockSize * 2];
    float gain = 1, maxGainForDelayedBlock = 1;

    public void Apply(Span<float> block)
    {
        var peak = 0f;
        foreach (var sample in block)
            peak = Math.Max(peak, Math.Abs(sample));
        var maxGainForNewBlock = Math.Min(1, MaxPeak / Math.Max(peak, 1e-6f));
        var target = Math.Min(Math.Min(maxGainForDelayedBlock, maxGainForNewBlock), gain + MaxGainRise);
        var step = (target - gain) / Mixer.BlockSize;
        for (var i = 0; i < block.Length; i += 2)
        {
            gain += step;
            (block[i], delayedBlock[i]) = (delayedBlock[i] * gain, block[i]);
            (block[i + 1], delayedBlock[i + 1]) = (delayedBlock[i + 1] * gain, block[i + 1]);
        }
        (gain, maxGainForDelayedBlock) = (target, maxGainForNewBlock);
    }
}
