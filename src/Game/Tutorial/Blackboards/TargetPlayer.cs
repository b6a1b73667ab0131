namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>The pupil, or the master who teaches him.</summary>
public enum TargetPlayer { Player = 0, Opponent = 1 }
