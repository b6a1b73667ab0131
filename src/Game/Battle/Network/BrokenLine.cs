namespace Korvu.Game.Battle.Network;

/// <summary>Whose connection is interrupted during a match.</summary>
public enum BrokenLine { None, Own, Opponents }
