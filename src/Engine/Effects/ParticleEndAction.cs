namespace Korvu.Engine.Effects;

/// <summary>What a particle system does with its object when all particles have disappeared.</summary>
public enum ParticleEndAction
{
    None,
    Deactivate,
    Destroy,
}
