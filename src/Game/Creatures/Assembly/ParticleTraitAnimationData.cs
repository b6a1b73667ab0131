namespace Korvu.Game.Creatures.Assembly;

/// <summary>When particles may appear at random.</summary>
public sealed class ParticleTraitAnimationData
{
    public List<KorvuAreas> allAllowedAreas = [];
    public KorvuAnimationType animationActivation;

    /// <summary>The probability that the particles appear within one second.</summary>
    public float activeChance;

    /// <summary>For how many seconds the particles are visible: x is the minimum and y the maximum.</summary>
    public Vector2 activeDuration;
}
