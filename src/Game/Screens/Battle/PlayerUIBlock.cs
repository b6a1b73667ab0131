namespace Korvu.Game.Screens.Battle;

/// <summary>Where the HUD shows what of a player, for those who point at it.</summary>
public readonly record struct PlayerUIBlock(RectTransform health, RectTransform armour, RectTransform bark, RectTransform weapon, RectTransform power);
