namespace Korvu.Gameplay;

/// <summary>
/// The names of visual effects that only this card has. If a name is empty, the card shows the usual effect.
/// </summary>
public class CardVisuals
{
    /// <summary>Shown on the opponent's half of the board when a spell is played or a weapon attacks.</summary>
    public string ahead = "";

    /// <summary>Shown on the owner's half of the board at the same time.</summary>
    public string behind = "";

    /// <summary>Shown on every card that this card damages.</summary>
    public string hit = "";
    public string projectile = "";

    /// <summary>Whether the projectile also flies to heroes.</summary>
    public bool shootsAtHeroes;
}
