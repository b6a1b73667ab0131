namespace Varnkit;

/// <summary>The reason why a player cannot carry out an action in his turn.</summary>
public enum RefusalReason
{
    /// <summary>The card, the fighter or the power does not exist, or is in another zone.</summary>
    NotFound,

    TooExpensive,

    /// <summary>There is no room for another fighter.</summary>
    BoardFull,

    /// <summary>The card or power would have no target.</summary>
    NoTarget,

    /// <summary>The card or power cannot have this target.</summary>
    WrongTarget,

    /// <summary>The attacker has an Attack of 0.</summary>
    NoAttack,

    /// <summary>
    /// The attacker or power has already been used in this turn, or the attacker sleeps or is stunned.
    /// </summary>
    CannotActYet,

    /// <summary>The target has Stealth.</summary>
    Hidden,

    /// <summary>A Guardian protects the target.</summary>
    GuardianFirst,

    /// <summary>An Eager fighter may not attack a hero.</summary>
    EagerCannotHitHero,
}
