namespace Korvu.Game.Battle.Network;

/// <summary>
/// Why a match does not go on: a connection is interrupted, or the opponent has let the player wait for so long that he
/// may leave.
/// </summary>
public enum BrokenLine { None, Own, Opponents, Delay }
