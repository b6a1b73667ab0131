namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>
/// For one kind of chest: either the object with the sparks, or the object in the chest to which the sparks are added.
/// </summary>
public sealed record RewardChestOpeningParticlesParents(ChestRarityEnum chestType, SceneObject parent);
