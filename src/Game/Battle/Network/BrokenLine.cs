namespace Korvu.Game.Battle.Network;

/// <summary>
/// Whose connection is interrupted during a match. Delay: nobody's is, but the opponent has kept the match waiting for so long that the player may
/// leave it.
/// </summary>
public enum BrokenLine { None, Own, Opponents, Delay }
