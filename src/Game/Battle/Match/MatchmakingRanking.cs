namespace Korvu.Game.Battle.Match;

/// <summary>Converts a player's rank, which is a number, into a belt with a degree and stars.</summary>
public static class MatchmakingRanking
{
    const int StarsPerDegree = 4, DegreesPerBelt = 5, GrandMasterRank = 200;

    public enum RankBelt
    {
        White = 1, Yellow = 2, Gold = 3, Orange = 4, Green = 5, Blue = 6, Purple = 7, Brown = 8,
        Red = 9, Black = 10, GrandMaster = 11
    }

    public readonly record struct RankInfo(int rankInt, RankBelt beltColor, int degree, int stars, int winStreak);

    public static int GetPlayerRankInt() => GameplayService.PlayerData.CoreData?.playerRankData.currentRank ?? 0;

    public static int GetPlayerWinStreak() => GameplayService.PlayerData.CoreData?.playerRankData.rankedWinStreak ?? 0;

    public static RankInfo GetPlayerRankInfo() =>
        GetPlayerRankInfo(GameplayService.PlayerData.CoreData ?? new UserCoreData());

    public static RankInfo GetPlayerRankInfo(UserCoreData data)
    {
        var (rank, winStreak) = (data.playerRankData.currentRank, data.playerRankData.rankedWinStreak);
        return rank switch
        {
            > GrandMasterRank => new(rank, RankBelt.GrandMaster, degree: 0, stars: rank - GrandMasterRank, winStreak),
            < 1 => new(rank, RankBelt.White, degree: 1, stars: 0, winStreak),
            _ => new(rank, (RankBelt)(1 + rank / (StarsPerDegree * DegreesPerBelt)),
                degree: 1 + rank / StarsPerDegree % DegreesPerBelt, stars: rank % StarsPerDegree, winStreak),
        };
    }
}
