namespace Korvu.Engine.Effects;

/// <summary>
/// What happens to the object of a particle system when all particles of the object and its children have disappeared.
/// </summary>
public enum ParticleEndAction
{
    None,
    Deactivate,
    Destroy,
}
