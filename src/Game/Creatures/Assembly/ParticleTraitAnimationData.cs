namespace Korvu.Game.Creatures.Assembly;

/// <summary>When and for how long the particles of a trait are visible.</summary>
public sealed class ParticleTraitAnimationData
{
    public List<KorvuAreas> allAllowedAreas = [];
    public KorvuAnimationType animationActivation;

    /// <summary>The probability per second that the particles appear.</summary>
    public float activeChance;

    /// <summary>In seconds. X is the minimum, and Y is the maximum.</summary>
    public Vector2 activeDuration;
}
