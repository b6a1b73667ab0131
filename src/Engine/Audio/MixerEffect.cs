namespace Korvu.Engine.Audio;

public abstract class MixerEffect
{
    /// <summary>Changes a block of samples in place. Left and right samples alternate.</summary>
    protected internal abstract void Apply(Span<float> block);
}
