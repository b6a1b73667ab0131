namespace Varnkit;

/// <summary>Why a player cannot do something, though it is his turn.</summary>
public enum Hindrance
{
    /// <summary>The card, the fighter or the power does not exist, or is somewhere else.</summary>
    NotFound,

    TooExpensive,

    /// <summary>There is no room for another fighter.</summary>
    BoardFull,

    /// <summary>There is nobody whom it could reach.</summary>
    NoTarget,

    /// <summary>It cannot be aimed at this target.</summary>
    WrongTarget,

    /// <summary>The attacker has an Attack of 0.</summary>
    NoAttack,

    /// <summary>It has acted in this turn already, sleeps, or is stunned.</summary>
    CannotActYet,

    /// <summary>The target has Stealth.</summary>
    Hidden,

    /// <summary>A Guardian protects the target.</summary>
    GuardianFirst,

    /// <summary>An Eager fighter may not attack a hero.</summary>
    EagerCannotHitHero,
}
