/*
 * Pairs a KorvuBones value with the scene object that belongs to it.
 */
using Korvu.Engine.Scenes;

namespace Korvu.Game.Battle.Presentation.Creatures;

public sealed record KorvuBoneData(KorvuBones type, SceneObject transform);
