namespace Korvu.Game.Screens.Battle;

/// <summary>The parts of the HUD that belong to a player. The tutorial points at them.</summary>
public readonly record struct PlayerUIBlock(RectTransform health, RectTransform armour, RectTransform bark,
    RectTransform weapon, RectTransform power);
