namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>An object for one kind of chest: its sparks, or the point in the chest from which they fly.</summary>
public sealed record RewardChestOpeningParticlesParents(ChestRarityEnum chestType, SceneObject parent);
