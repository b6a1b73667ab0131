namespace Korvu.Gameplay;

/// <summary>The names of visual effects that only this card has. An empty name means none.</summary>
public class CardVisualEffects
{
    /// <summary>Shown on the opponent's half of the board when a spell is played or a weapon attacks.</summary>
    public string ahead = "";

    /// <summary>Shown on the player's own half of the board when a spell is played or a weapon attacks.</summary>
    public string behind = "";

    /// <summary>Shown on every card that this card damages.</summary>
    public string hit = "";

    /// <summary>Currently unused: the game chooses the projectile by the card's id.</summary>
    public string projectile = "";

    /// <summary>
    /// Whether this spell or weapon shows a projectile when it damages a hero. Fighters always show one.
    /// </summary>
    public bool shootsAtHeroes;
}
