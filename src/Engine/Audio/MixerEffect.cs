namespace Korvu.Engine.Audio;

/// <summary>An effect on all sounds of a mixer group.</summary>
public abstract class MixerEffect
{
    /// <summary>Changes a block of samples in place, with left and right alternating.</summary>
    protected internal abstract void Apply(Span<float> block);
}
