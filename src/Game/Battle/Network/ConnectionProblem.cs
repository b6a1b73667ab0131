namespace Korvu.Game.Battle.Network;

/// <summary>Why a match has to wait.</summary>
public enum ConnectionProblem
{
    None,
    OwnConnection,

    /// <summary>The opponent's connection is interrupted.</summary>
    Opponent,

    InactiveOpponent,
}
