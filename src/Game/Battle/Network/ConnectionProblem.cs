namespace Korvu.Game.Battle.Network;

/// <summary>
/// Why a match has to wait: the connection of the player or of the opponent is interrupted, or the opponent has done
/// nothing for so long that the player may leave.
/// </summary>
public enum ConnectionProblem { None, OwnConnection, Opponent, InactiveOpponent }
