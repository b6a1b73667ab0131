namespace Korvu.Engine.Audio;

/// <summary>A place where sounds come together: turned up and down together, with the same effects.</summary>
public sealed class MixerGroup
{
    readonly float[] block = new float[Mixer.Block * 2];
    readonly List<MixerEffect> effects = [];
    float heardVolume = 1;

    internal MixerGroup(Mixer mixer, string name, MixerGroup? parent) => (Mixer, Name, Parent) = (mixer, name, parent);

    public Mixer Mixer { get; }

    public string Name { get; }

    public MixerGroup? Parent { get; }

    public float Volume { get; set; } = 1;

    /// <summary>How fast its sounds play: 2 is an octave higher. Loops are not shifted.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>Applied one after the other.</summary>
    public IReadOnlyList<MixerEffect> Effects => effects;

    internal Span<float> Input => block;

    public T Add<T>(T effect) where T : MixerEffect
    {
        Mixer.Do(() => effects.Add(effect));
        return effect;
    }

    /// <summary>Passes on what has come in, and gets ready for the next block.</summary>
    internal void Send(Span<float> into)
    {
        foreach (var effect in effects)
            effect.Apply(block);
        // Turned within one block, not at once: a jump would click.
        var step = (Volume - heardVolume) / Mixer.Block;
        for (var i = 0; i < block.Length; i += 2)
        {
            heardVolume += step;
            into[i] += block[i] * heardVolume;
            into[i + 1] += block[i + 1] * heardVolume;
        }
        heardVolume = Volume;
        Array.Clear(block);
    }
}
