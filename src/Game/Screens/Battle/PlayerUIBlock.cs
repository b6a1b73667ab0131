namespace Korvu.Game.Screens.Battle;

/// <summary>The places of a player's parts in the HUD, for lessons that point at them.</summary>
public readonly record struct PlayerUIBlock(RectTransform health, RectTransform armour, RectTransform bark,
    RectTransform weapon, RectTransform power);
