namespace Korvu.Engine.Audio;

/// <summary>A wall that answers, a little duller each time.</summary>
public sealed class Echo(float seconds = 0.27f) : MixerEffect
{
    readonly float[] past = new float[(int)(seconds * Sound.Rate) * 2];
    int place;
    float left, right;

    /// <summary>How loud the echo is, from 0 to 1.</summary>
    public float Wet { get; set; }

    protected internal override void Apply(Span<float> block)
    {
        for (var i = 0; i < block.Length; i += 2)
        {
            left += (past[place] - left) * 0.35f;
            right += (past[place + 1] - right) * 0.35f;
            // What comes from the left is answered from the right.
            past[place] = block[i] + right * 0.45f;
            past[place + 1] = block[i + 1] + left * 0.45f;
            block[i] += left * Wet;
            block[i + 1] += right * Wet;
            place = (place + 2) % past.Length;
        }
    }
}
