namespace Korvu.Engine.Audio;

/// <summary>An echo that gets duller with each repetition.</summary>
public sealed class Echo(float seconds = 0.27f) : MixerEffect
{
    readonly float[] delayBuffer = new float[(int)(seconds * Sound.SampleRate) * 2];
    int position;
    float filteredLeft, filteredRight;

    /// <summary>The volume of the echo, from 0 to 1.</summary>
    public float Volume { get; set; }

    protected internal override void Apply(Span<float> block)
    {
        for (var i = 0; i < block.Length; i += 2)
        {
            filteredLeft += (delayBuffer[position] - filteredLeft) * 0.35f;
            filteredRight += (delayBuffer[position + 1] - filteredRight) * 0.35f;
            // Sound from the left channel returns on the right, and vice versa.
            delayBuffer[position] = block[i] + filteredRight * 0.45f;
            delayBuffer[position + 1] = block[i + 1] + filteredLeft * 0.45f;
            block[i] += filteredLeft * Volume;
            block[i + 1] += filteredRight * Volume;
            position = (position + 2) % delayBuffer.Length;
        }
    }
}
