using static Korvu.Game.Battle.Match.MatchmakingRanking;

namespace Korvu.Game.Tests.Battle;

public class RankingTests
{
    [Theory]
    [InlineData(0, RankBelt.White, 1, 0)]
    [InlineData(3, RankBelt.White, 1, 3)]
    [InlineData(4, RankBelt.White, 2, 0)]
    [InlineData(39, RankBelt.Yellow, 5, 3)]
    [InlineData(200, RankBelt.GrandMaster, 1, 0)]
    // Above 200, a Grand Master has no degree, but a star for each further rank.
    [InlineData(206, RankBelt.GrandMaster, 0, 6)]
    public void A_rank_is_shown_as_a_belt_a_degree_and_stars(int rank, RankBelt belt, int degree, int stars)
    {
        var data = new UserCoreData();
        data.playerRankData.currentRank = rank;
        Assert.Equal(new RankInfo(rank, belt, degree, stars, winStreak: 0), GetPlayerRankInfo(data));
    }
}
