namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>An object that is visible only for cards of one rarity.</summary>
public sealed record UI_RewardItem_RarityHighlight(CardRarityEnum rarity, SceneObject highlight);
