namespace Korvu.Engine.Audio;

public sealed class Echo(float delaySeconds = 0.27f) : MixerEffect
{
    readonly float[] delayBuffer = new float[(int)(delaySeconds * Sound.SampleRate) * 2];
    int bufferIndex;
    float filteredLeft, filteredRight;

    public float Volume { get; set; }

    protected internal override void Apply(Span<float> block)
    {
        for (var i = 0; i < block.Length; i += 2)
        {
            filteredLeft += (delayBuffer[bufferIndex] - filteredLeft) * 0.35f;
            filteredRight += (delayBuffer[bufferIndex + 1] - filteredRight) * 0.35f;
            delayBuffer[bufferIndex] = block[i] + filteredRight * 0.45f;
            delayBuffer[bufferIndex + 1] = block[i + 1] + filteredLeft * 0.45f;
            block[i] += filteredLeft * Volume;
            block[i + 1] += filteredRight * Volume;
            bufferIndex = (bufferIndex + 2) % delayBuffer.Length;
        }
    }
}
