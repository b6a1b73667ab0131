namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>What shows the contents of one kind of chest.</summary>
public sealed record UI_ChestContentData(ChestRarityEnum rarity, SceneObject uiDisplay);
