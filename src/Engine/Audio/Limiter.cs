namespace Korvu.Engine.Audio;

/// <summary>
/// Keeps the sum of many sounds below the loudest value there is. It hears a block before it passes it on, so it turns
/// down in time.
/// </summary>
sealed class Limiter
{
    const float Ceiling = 0.84f;
    /// <summary>How far it opens again in one block: from half to full in half a second.</summary>
    const float Release = 0.005f;

    readonly float[] waiting = new float[Mixer.Block * 2];
    float gain = 1, allowed = 1;

    public void Apply(Span<float> block)
    {
        var peak = 0f;
        foreach (var sample in block)
            peak = Math.Max(peak, Math.Abs(sample));
        var next = Math.Min(1, Ceiling / Math.Max(peak, 1e-6f));
        var target = Math.Min(Math.Min(allowed, next), gain + Release);
        var step = (target - gain) / Mixer.Block;
        for (var i = 0; i < block.Length; i += 2)
        {
            gain += step;
            (block[i], waiting[i]) = (waiting[i] * gain, block[i]);
            (block[i + 1], waiting[i + 1]) = (waiting[i + 1] * gain, block[i + 1]);
        }
        (gain, allowed) = (target, next);
    }
}
