namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>What is only there for cards of one rarity.</summary>
public sealed record UI_RewardItem_RarityHighlight(CardRarityEnum rarity, SceneObject highlight);
