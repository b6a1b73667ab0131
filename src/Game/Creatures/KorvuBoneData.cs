/*
 * Links a body part to its scene object for KorvuController.GetKorvuBoneData.
 */
namespace Korvu.Game.Creatures;

public sealed record KorvuBoneData(KorvuBones type, SceneObject transform);
