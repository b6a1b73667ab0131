namespace Korvu.Engine.Audio;

/// <summary>Lowers the volume where the mixed sound would be too loud.</summary>
sealed class Limiter
{
    const float MaxPeak = 0.84f, MaxGainRisePerBlock = 0.005f;

    readonly float[] delayedBlock = new float[Mixer.BlockSizePerChannel * 2];
    float gain = 1, maxGainForDelayedBlock = 1;

    /// <summary>Replaces the block by the previous one, so that the volume can fall before a loud block.</summary>
    public void Apply(Span<float> block)
    {
        var peak = 0f;
        foreach (var sample in block)
            peak = Math.Max(peak, Math.Abs(sample));
        var maxGainForNewBlock = Math.Min(1, MaxPeak / Math.Max(peak, 1e-6f));
        var targetGain = Math.Min(Math.Min(maxGainForDelayedBlock, maxGainForNewBlock), gain + MaxGainRisePerBlock);
        var gainStep = (targetGain - gain) / Mixer.BlockSizePerChannel;
        for (var i = 0; i < block.Length; i += 2)
        {
            gain += gainStep;
            (block[i], delayedBlock[i]) = (delayedBlock[i] * gain, block[i]);
            (block[i + 1], delayedBlock[i + 1]) = (delayedBlock[i + 1] * gain, block[i + 1]);
        }
        (gain, maxGainForDelayedBlock) = (targetGain, maxGainForNewBlock);
    }
}
