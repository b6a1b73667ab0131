/*
 * Tells the helpers of GameplayBlackboard which side to act on.
 */
namespace Korvu.Game.Tutorial.Blackboards;

public enum TargetPlayer { Player = 0, Opponent = 1 }
