namespace Korvu.Game.Creatures.Assembly;

/// <summary>Particles that come and go together.</summary>
public sealed class ParticleTraitData
{
    public bool alwaysActive;
    public List<ParticleTraitBoneData> boneData = [];
    public List<ParticleTraitAnimationData> animationData = [];
}
