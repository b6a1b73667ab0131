namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>
/// Pairs a kind of chest with an object: in <see cref="RT_RewardOpening.particleGroups"/> with its sparks, and in
/// <see cref="RT_RewardOpening.chestParticleParents"/> with the place in the chest where they start.
/// </summary>
public sealed record RewardChestOpeningParticlesParents(ChestRarityEnum chestType, SceneObject parent);
