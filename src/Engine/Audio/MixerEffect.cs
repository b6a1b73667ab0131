namespace Korvu.Engine.Audio;

/// <summary>An effect on all sounds of a mixer group.</summary>
public abstract class MixerEffect
{
    /// <summary>Changes a block of samples in place. Left and right samples alternate.</summary>
    protected internal abstract void Apply(Span<float> block);
}
