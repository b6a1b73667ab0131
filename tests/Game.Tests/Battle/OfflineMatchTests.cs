using Korvu.Rules.Simulation;

namespace Korvu.Game.Tests.Battle;

public class OfflineMatchTests
{
    /// <summary>The decks of all masters. Without a deck, the computer plays random cards.</summary>
    public static TheoryData<int> Opponents => [-1, 0, 1, 2, 3, 4, 5];

    [Theory]
    [MemberData(nameof(Opponents))]
    public void The_computer_finishes_a_match_with_every_deck_and_its_record_replays_it(int master)
    {
        using var game = new MatchTable();
        game.Account.aiDeck = master < 0 ? null : Rookie.DeckOf(master);
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, seconds: 3000);

        Assert.Null(MatchLog.FindDifference(game.Log!.Referee, game.Log.Shown));
        Assert.Equal(1, game.Account.Count(GameEnums.QuestTrackedStat.GamesPlayed));
        Assert.Equal(GameNetworkClient.Instance!.localPlayerWon ? 1 : 0,
            game.Account.Count(GameEnums.QuestTrackedStat.GamesWon));
        Assert.Equal(0, game.Account.Flags);

        var (state, record) = (GameplayService.gameState, MatchScript.Read(game.Recorder!.Script!.Write()));
        var winner = GameNetworkClient.Instance.localPlayerWon ? state.currentPlayer : state.currentOpponent;
        Assert.Equal(winner!.photonID, new SimulatedMatch(CardList.FromContent(), record, Copies.All).Play().Winner);
    }

    [Fact]
    public void The_card_that_ends_a_match_is_shown_to_the_loser()
    {
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        GiveTurnTo(computer, game);
        var finale = game.Deal(computer.aiPlayer, 468);
        foreach (var copy in MatchTable.Copies)
        {
            var holder = copy.GetPlayer(computer.viewID)!;
            copy.GetOppositePlayer(holder.photonID)!.life.baseValue = 5;
            holder.mana.baseValue = 10;
        }
        Assert.True(computer.TryToPlayCard(finale));
        game.PlayUntil(() => game.IsMatchOver);
        game.Play(3);
        Assert.Equal(0, GameplayService.gameState.currentPlayer!.life.effectiveValue);
    }

    [Fact]
    public void Every_played_card_counts_for_quests_once()
    {
        const int lollop = 10, suckerDart = 349;
        using var game = new MatchTable { HasRobot = false };
        MeetComputer(game);
        var own = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => own.isActivePlayer && GameplayService.steps.IsIdle);
        foreach (var copy in MatchTable.Copies)
            copy.GetPlayer(own.photonID)!.mana.baseValue = 10;
        foreach (var id in new[] { lollop, suckerDart })
        {
            var card = game.Deal(own, id);
            ((Player)own.player).TryPlayCard(own.HandCards.OfType<IHandCardView>().Single(view => view.card == card),
                id == suckerDart ? TargetData.Hero(GameplayService.gameState.currentOpponent!) : null);
        }
        Assert.Equal(0, game.Account.Count(GameEnums.QuestTrackedStat.CardsPlayed));
        game.PlayUntil(() => game.Account.Count(GameEnums.QuestTrackedStat.CardsPlayed) == 2);
    }

    [Fact]
    public void A_heros_attack_does_not_count_as_a_fighters_attack()
    {
        const int stick = 124, lollop = 10;
        using var game = new MatchTable { HasRobot = false };
        MeetComputer(game);
        Assert.Equal(0, FightersAfterBlowWith(stick));
        Assert.Equal(1, FightersAfterBlowWith(lollop));

        int FightersAfterBlowWith(int card)
        {
            var (own, enemy) = (GameplayService.gameState.currentPlayer!, GameplayService.gameState.currentOpponent!);
            ((Player)own.player).SendFightPlayerMessage(own.CreateRuntimeCard(new(card, false))!,
                TargetData.Hero(enemy));
            return game.Account.Count(GameEnums.QuestTrackedStat.AttackEnemyKavomariwithFightersXTimes);
        }
    }

    [Fact]
    public void A_fighter_that_dies_in_both_copies_counts_once()
    {
        const int lollop = 10;
        using var game = new MatchTable { HasRobot = false };
        var computer = MeetComputer(game);
        var shown = game.Deal(computer.aiPlayer, lollop, GameEnums.GameZonesEnum.Board);
        foreach (var copy in MatchTable.Copies)
            copy.GetPlayer(computer.viewID)!.board.cards.Single(card => card.instanceId == shown.instanceId)
                .life.baseValue = 0;
        Assert.Equal(1, game.Account.Count(GameEnums.QuestTrackedStat.FightersKilled));
    }

    static void GiveTurnTo(AIPlayer computer, MatchTable game)
    {
        if (!computer.aiPlayer.isActivePlayer)
            game.Gameplay.gameplayController!.StopTurn(GameplayService.gameState.currentPlayer);
        game.PlayUntil(() => computer.aiPlayer.isActivePlayer && GameplayService.steps.IsIdle);
    }

    /// <summary>Begins a match against the computer in which nobody plays for the player.</summary>
    static AIPlayer MeetComputer(MatchTable game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null);
        new Robot().Play();
        game.PlayUntil(() => GameplayService.gameState.gameStarted);
        return (AIPlayer)GameplayService.gameState.currentOpponent!.player;
    }
}
