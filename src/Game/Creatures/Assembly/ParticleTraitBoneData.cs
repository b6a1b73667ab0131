/*
 * Pairs a particle object with the bone it is moved to.
 */
namespace Korvu.Game.Creatures.Assembly;

public sealed record ParticleTraitBoneData(KorvuBones bone, SceneObject particle);
