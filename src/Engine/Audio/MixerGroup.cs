namespace Korvu.Engine.Audio;

/// <summary>A group of sounds with a common volume and common effects.</summary>
public sealed class MixerGroup
{
    readonly float[] block = new float[Mixer.BlockSize * 2];
    readonly List<MixerEffect> effects = [];
    float currentVolume = 1;

    internal MixerGroup(Mixer mixer, string name, MixerGroup? parent) => (Mixer, Name, Parent) = (mixer, name, parent);

    public Mixer Mixer { get; }

    public string Name { get; }

    public MixerGroup? Parent { get; }

    public float Volume { get; set; } = 1;

    /// <summary>The playback speed of all sounds except loops. At 2, they are an octave higher.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>The effects in the order in which they are applied.</summary>
    public IReadOnlyList<MixerEffect> Effects => effects;

    internal Span<float> Input => block;

    public T Add<T>(T effect) where T : MixerEffect
    {
        Mixer.RunPaused(() => effects.Add(effect));
        return effect;
    }

    /// <summary>Applies the effects, adds the result to the target and empties the group's own block.</summary>
    internal void SendTo(Span<float> target)
    {
        foreach (var effect in effects)
            effect.Apply(block);
        // The volume changes gradually within a block, because a sudden change would click.
        var step = (Volume - currentVolume) / Mixer.BlockSize;
        for (var i = 0; i < block.Length; i += 2)
        {
            currentVolume += step;
            target[i] += block[i] * currentVolume;
            target[i + 1] += block[i + 1] * currentVolume;
        }
        currentVolume = Volume;
        Array.Clear(block);
    }
}
