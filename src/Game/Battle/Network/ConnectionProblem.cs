namespace Korvu.Game.Battle.Network;

/// <summary>
/// Why a match cannot continue: a connection is interrupted, or the opponent has been inactive for so long that the
/// player may leave.
/// </summary>
public enum ConnectionProblem { None, Own, Opponent, InactiveOpponent }
