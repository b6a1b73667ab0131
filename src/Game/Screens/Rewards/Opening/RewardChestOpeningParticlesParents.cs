namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>The sparks of a kind of chest, or the object in the chest that they come from.</summary>
public sealed record RewardChestOpeningParticlesParents(ChestRarityEnum chestType, SceneObject parent);
