namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>The picture of an open chest for one rarity.</summary>
public sealed record UI_ChestContentData(ChestRarityEnum rarity, SceneObject uiDisplay);
