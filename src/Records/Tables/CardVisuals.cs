namespace Korvu.Gameplay;

/// <summary>The names of the visual effects that a card has for itself; empty where it shows what all show.</summary>
public class CardVisuals
{
    /// <summary>Over the half of the board before its player, when a spell is played or a weapon strikes.</summary>
    public string ahead = "";

    /// <summary>Over its player's own half.</summary>
    public string behind = "";

    /// <summary>On every card that it damages.</summary>
    public string hit = "";
    public string projectile = "";

    /// <summary>Its projectile also flies at heroes.</summary>
    public bool shootsAtHeroes;
}
