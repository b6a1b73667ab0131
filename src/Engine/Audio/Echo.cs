namespace Korvu.Engine.Audio;

/// <summary>An echo that gets duller with each repetition.</summary>
public sealed class Echo(float seconds = 0.27f) : MixerEffect
{
    readonly float[] delayBuffer = new float[(int)(seconds * Sound.Rate) * 2];
    int position;
    float left, right;

    /// <summary>The volume of the echo, from 0 to 1.</summary>
    public float Volume { get; set; }

    protected internal override void Apply(Span<float> block)
    {
        for (var i = 0; i < block.Length; i += 2)
        {
            left += (delayBuffer[position] - left) * 0.35f;
            right += (delayBuffer[position + 1] - right) * 0.35f;
            // Sound from the left channel returns on the right, and vice versa.
            delayBuffer[position] = block[i] + right * 0.45f;
            delayBuffer[position + 1] = block[i + 1] + left * 0.45f;
            block[i] += left * Volume;
            block[i + 1] += right * Volume;
            position = (position + 2) % delayBuffer.Length;
        }
    }
}
