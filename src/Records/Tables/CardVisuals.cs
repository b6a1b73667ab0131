namespace Korvu.Gameplay;

/// <summary>
/// The names of a card's own visual effects. If a name is empty, the card has only the usual effects.
/// </summary>
public class CardVisuals
{
    /// <summary>Shown on the opponent's half of the board when a spell is played or a weapon attacks.</summary>
    public string ahead = "";

    /// <summary>Shown on the owner's half of the board, together with <see cref="ahead"/>.</summary>
    public string behind = "";

    /// <summary>Shown on every card that this card damages.</summary>
    public string hit = "";

    /// <summary>Currently unused: the game chooses the projectile by the card's id.</summary>
    public string projectile = "";

    /// <summary>Whether the projectile also flies to heroes.</summary>
    public bool shootsAtHeroes;
}
