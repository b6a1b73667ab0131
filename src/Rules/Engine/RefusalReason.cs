namespace Varnkit;

public enum RefusalReason
{
    /// <summary>The card or power does not exist, or the card is in the wrong zone.</summary>
    NotFound,

    TooExpensive,

    BoardFull,

    /// <summary>No possible target exists.</summary>
    NoTarget,

    WrongTarget,

    ZeroAttack,

    CannotActThisTurn,

    /// <summary>The target has Stealth.</summary>
    Hidden,

    GuardianFirst,

    /// <summary>In its first turn, a fighter with Eager can only attack fighters.</summary>
    EagerCannotHitHero,
}
