namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// Lets the particles of a trait appear at random times, but only in certain areas and during one animation.
/// </summary>
public sealed class ParticleTraitAnimationData
{
    public List<KorvuAreas> allAllowedAreas = [];
    public KorvuAnimationType animationActivation;

    /// <summary>The probability that the particles appear within one second.</summary>
    public float activeChance;

    /// <summary>For how many seconds the particles are visible: x is the minimum and y the maximum.</summary>
    public Vector2 activeDuration;
}
