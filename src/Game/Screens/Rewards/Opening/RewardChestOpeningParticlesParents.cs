namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>The sparks of a kind of chest, or the place in the chest that they fly out of.</summary>
public sealed record RewardChestOpeningParticlesParents(ChestRarityEnum chestType, SceneObject parent);
