namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>Pairs a kind of chest with its sparks, or with the place in the chest where they start.</summary>
public sealed record RewardChestOpeningParticlesParents(ChestRarityEnum chestType, SceneObject parent);
