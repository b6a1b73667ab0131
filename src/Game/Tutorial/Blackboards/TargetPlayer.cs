namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>One of the two players in the tutorial match.</summary>
public enum TargetPlayer { Player = 0, Opponent = 1 }
