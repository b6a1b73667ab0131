namespace Korvu.Engine.Audio;

/// <summary>A group of sounds with a common volume and common effects.</summary>
public sealed class MixerGroup
{
    readonly float[] samples = new float[Mixer.BlockSizePerChannel * 2];
    readonly List<MixerEffect> effects = [];
    float currentVolume = 1;

    internal MixerGroup(Mixer mixer, string name, MixerGroup? parent) => (Mixer, Name, Parent) = (mixer, name, parent);

    public Mixer Mixer { get; }

    public string Name { get; }

    public MixerGroup? Parent { get; }

    public float Volume { get; set; } = 1;

    /// <summary>At 2, sounds are an octave higher. Looped sounds ignore this factor.</summary>
    public float PitchFactor { get; set; } = 1;

    public IReadOnlyList<MixerEffect> Effects => effects;

    internal Span<float> Input => samples;

    public T Add<T>(T effect) where T : MixerEffect
    {
        Mixer.LockAndRun(() => effects.Add(effect));
        return effect;
    }

    internal void MixInto(Span<float> target)
    {
        foreach (var effect in effects)
            effect.Apply(samples);
        // The volume changes gradually, because a sudden change would click.
        var volumeStep = (Volume - currentVolume) / Mixer.BlockSizePerChannel;
        for (var i = 0; i < samples.Length; i += 2)
        {
            currentVolume += volumeStep;
            target[i] += samples[i] * currentVolume;
            target[i + 1] += samples[i + 1] * currentVolume;
        }
        currentVolume = Volume;
        Array.Clear(samples);
    }
}
