namespace Korvu.Gameplay;

/// <summary>
/// The names of the visual effects that only this card has. Where a name is empty, the card shows the usual effect.
/// </summary>
public class CardVisuals
{
    /// <summary>Shown on the opponent's half of the board when a spell is played or a weapon strikes.</summary>
    public string ahead = "";

    /// <summary>Shown on the half of the card's owner.</summary>
    public string behind = "";

    /// <summary>Shown on every card that it damages.</summary>
    public string hit = "";
    public string projectile = "";

    /// <summary>Whether the projectile also flies to heroes.</summary>
    public bool shootsAtHeroes;
}
