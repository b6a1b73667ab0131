namespace Korvu.Game.Creatures.Assembly;

/// <summary>
/// When particles may appear at random, and for how many seconds: x is the minimum and y the maximum.
/// </summary>
public sealed class ParticleTraitAnimationData
{
    public List<KorvuAreas> allAllowedAreas = [];
    public KorvuAnimationType animationActivation;
    public float activeChance;
    public Vector2 activeDuration;
}
