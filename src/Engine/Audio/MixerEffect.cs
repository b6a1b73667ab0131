namespace Korvu.Engine.Audio;

/// <summary>Changes all that sounds in a mixer group.</summary>
public abstract class MixerEffect
{
    /// <summary>Changes a block in place, left and right in turn.</summary>
    protected internal abstract void Apply(Span<float> block);
}
