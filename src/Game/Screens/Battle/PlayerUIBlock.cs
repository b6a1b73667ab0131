namespace Korvu.Game.Screens.Battle;

/// <summary>The numbers and pictures of one player on the screen. The tutorial points at them.</summary>
public readonly record struct PlayerUIBlock(RectTransform health, RectTransform armour, RectTransform bark,
    RectTransform weapon, RectTransform power);
