namespace Korvu.Game.Creatures.Assembly;

/// <summary>When particles may show by chance, and for how many seconds: x at least, y at most.</summary>
public sealed class ParticleTraitAnimationData
{
    public List<KorvuAreas> allAllowedAreas = [];
    public KorvuAnimationType animationActivation;
    public float activeChance;
    public Vector2 activeDuration;
}
