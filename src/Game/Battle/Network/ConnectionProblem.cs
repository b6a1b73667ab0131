namespace Korvu.Game.Battle.Network;

/// <summary>Why a match has to wait.</summary>
public enum ConnectionProblem
{
    None,
    OwnConnection,

    Opponent,

    InactiveOpponent,
}
