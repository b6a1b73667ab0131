namespace Korvu.Game.Screens.Battle;

/// <summary>Where the screen shows the stats, the weapon and the power of one player.</summary>
public readonly record struct PlayerUIBlock(RectTransform health, RectTransform armour, RectTransform bark,
    RectTransform weapon, RectTransform power);
