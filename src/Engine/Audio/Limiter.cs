namespace Korvu.Engine.Audio;

/// <summary>
/// Keeps the mixed sound below the maximum. It delays the sound by one block, so it can lower the volume in time.
/// </summary>
sealed class Limiter
{
    const float Ceiling = 0.84f;
    /// <summary>How much the volume recovers per block. From half to full volume it takes half a second.</summary>
    const float Release = 0.005f;

    readonly float[] delayedBlock = new float[Mixer.BlockSize * 2];
    float gain = 1, allowedGain = 1;

    public void Apply(Span<float> block)
    {
        var peak = 0f;
        foreach (var sample in block)
            peak = Math.Max(peak, Math.Abs(sample));
        var next = Math.Min(1, Ceiling / Math.Max(peak, 1e-6f));
        var target = Math.Min(Math.Min(allowedGain, next), gain + Release);
        var step = (target - gain) / Mixer.BlockSize;
        for (var i = 0; i < block.Length; i += 2)
        {
            gain += step;
            (block[i], delayedBlock[i]) = (delayedBlock[i] * gain, block[i]);
            (block[i + 1], delayedBlock[i + 1]) = (delayedBlock[i + 1] * gain, block[i + 1]);
        }
        (gain, allowedGain) = (target, next);
    }
}
