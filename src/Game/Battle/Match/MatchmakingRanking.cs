namespace Korvu.Game.Battle.Match;

/// <summary>How players are ranked against each other.</summary>
public static class MatchmakingRanking
{
    public enum RankBelt { White = 1, Yellow = 2, Gold = 3, Orange = 4, Green = 5, Blue = 6, Purple = 7, Brown = 8, Red = 9, Black = 10, GrandMaster = 11 }
}
