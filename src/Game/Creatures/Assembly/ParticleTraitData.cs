namespace Korvu.Game.Creatures.Assembly;

/// <summary>Particles of one trait that start and stop together.</summary>
public sealed class ParticleTraitData
{
    public bool alwaysActive;
    public List<ParticleTraitBoneData> boneData = [];
    public List<ParticleTraitAnimationData> animationData = [];
}
