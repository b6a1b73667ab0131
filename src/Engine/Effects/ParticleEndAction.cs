namespace Korvu.Engine.Effects;

/// <summary>
/// What happens to an object when all its particles, and those of the objects below it, have disappeared.
/// </summary>
public enum ParticleEndAction
{
    None,
    Deactivate,
    Destroy,
}
