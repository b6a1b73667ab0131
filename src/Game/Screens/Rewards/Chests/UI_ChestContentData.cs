namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>The widget that shows the contents of a kind of chest.</summary>
public sealed record UI_ChestContentData(ChestRarityEnum rarity, SceneObject uiDisplay);
