namespace Korvu.Game.Battle.Network;

/// <summary>Whose line a match waits for.</summary>
public enum BrokenLine { None, Own, Opponents }
