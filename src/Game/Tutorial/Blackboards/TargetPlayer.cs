namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>Either the player who learns the game, or the master who teaches it.</summary>
public enum TargetPlayer { Player = 0, Opponent = 1 }
