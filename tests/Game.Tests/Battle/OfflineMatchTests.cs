using Korvu.Records;
using Korvu.Records.Backend;
using Varnkit;

namespace Korvu.Game.Tests.Battle;

public class OfflineMatchTests
{
    /// <summary>The decks of all masters; without a deck the computer plays random cards.</summary>
    public static TheoryData<int> Opponents => [-1, 0, 1, 2, 3, 4, 5];

    [Theory]
    [MemberData(nameof(Opponents))]
    public void The_computer_plays_every_deck_to_the_end_and_both_copies_stay_equal(int master)
    {
        using var game = new MatchTable();
        game.Account.aiDeck = master < 0 ? null : Rookie.DeckOf(master);
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, seconds: 3000);

        Assert.Null(MatchLog.FindDifference(game.Log!.Referee, game.Log.Shown));
        Assert.Equal(1, game.Account.Count(GameEnums.QuestTrackedStat.GamesPlayed));
        Assert.Equal(GameNetworkClient.Instance!.localPlayerWon ? 1 : 0, game.Account.Count(GameEnums.QuestTrackedStat.GamesWon));
        Assert.Equal(0, game.Account.Flags);
    }
}
