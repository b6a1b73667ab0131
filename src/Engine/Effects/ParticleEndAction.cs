namespace Korvu.Engine.Effects;

/// <summary>What happens to an object when its last particle, and the last one below it, has disappeared.</summary>
public enum ParticleEndAction
{
    None,
    Deactivate,
    Destroy,
}
