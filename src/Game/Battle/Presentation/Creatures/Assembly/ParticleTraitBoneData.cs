/*
 * Pairs a KorvuBones value with the scene object of a particle.
 */
using Korvu.Engine.Scenes;

namespace Korvu.Game.Battle.Presentation.Creatures.Assembly;

public sealed record ParticleTraitBoneData(KorvuBones bone, SceneObject particle);
