namespace Varnkit;

public enum RefusalReason
{
    /// <summary>The card or power does not exist, or the card is in the wrong zone.</summary>
    NotFound,

    TooExpensive,

    BoardFull,

    /// <summary>No possible target exists.</summary>
    NoTarget,

    /// <summary>The chosen target is not allowed.</summary>
    WrongTarget,

    /// <summary>The attacker's Attack is 0.</summary>
    ZeroAttack,

    CannotActThisTurn,

    /// <summary>The target has Stealth.</summary>
    Hidden,

    /// <summary>A Guardian protects the target.</summary>
    GuardianFirst,

    /// <summary>In its first turn, a fighter with Eager can only attack fighters.</summary>
    EagerCannotHitHero,
}
