using Korvu.Rules.Simulation;

namespace Korvu.Game.Tests.Battle;

public class OfflineMatchTests
{
    /// <summary>The indexes of all masters. -1 stands for an opponent with random cards.</summary>
    public static TheoryData<int> Opponents => [-1, 0, 1, 2, 3, 4, 5];

    [Theory]
    [MemberData(nameof(Opponents))]
    public void The_computer_can_play_every_deck_and_a_replay_has_the_same_winner(int master)
    {
        using var game = new MatchFixture();
        game.Account.aiDeck = master < 0 ? null : TestMatchAccount.GetMasterDeck(master);
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, seconds: 3000);

        Assert.Null(MatchLog.FindDifference(game.Log!.RefereeSteps, game.Log.ShownSteps));
        Assert.Equal(1, game.Account.GetQuestProgress(GameEnums.QuestTrackedStat.GamesPlayed));
        Assert.Equal(GameNetworkClient.Instance!.localPlayerWon ? 1 : 0,
            game.Account.GetQuestProgress(GameEnums.QuestTrackedStat.GamesWon));
        Assert.Equal(0, game.Account.FlagCount);

        var (state, record) = (GameplayService.gameState, MatchScript.Read(game.Recorder!.Script!.Write()));
        var winner = GameNetworkClient.Instance.localPlayerWon ? state.currentPlayer : state.currentOpponent;
        Assert.Equal(winner!.photonID, new SimulatedMatch(CardList.FromContent(), record, Copies.All).Play().Winner);
    }

    [Fact]
    public void The_card_that_ends_a_match_is_shown_to_the_loser()
    {
        using var game = new MatchFixture { HasBot = false };
        var computer = StartComputerMatch(game);
        WaitForTurnOf(computer, game);
        var finalCard = game.DealCard(computer.aiPlayer, 468);
        foreach (var copy in MatchFixture.StateCopies)
        {
            var holder = copy.GetPlayer(computer.viewID)!;
            copy.GetOppositePlayer(holder.photonID)!.life.baseValue = 5;
            holder.mana.baseValue = 10;
        }
        Assert.True(computer.TryToPlayCard(finalCard));
        game.PlayUntil(() => game.IsMatchOver);
        game.Play(3);
        Assert.Equal(0, GameplayService.gameState.currentPlayer!.life.effectiveValue);
    }

    [Fact]
    public void Every_played_card_counts_for_quests_once()
    {
        const int lollopId = 10, suckerDartId = 349;
        using var game = new MatchFixture { HasBot = false };
        StartComputerMatch(game);
        var own = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => own.isActivePlayer && GameplayService.steps.IsIdle);
        foreach (var copy in MatchFixture.StateCopies)
            copy.GetPlayer(own.photonID)!.mana.baseValue = 10;
        foreach (var id in new[] { lollopId, suckerDartId })
        {
            var card = game.DealCard(own, id);
            ((Player)own.player).TryPlayCard(own.HandCards.OfType<IHandCardView>().Single(view => view.card == card),
                id == suckerDartId ? TargetData.Hero(GameplayService.gameState.currentOpponent!) : null);
        }
        Assert.Equal(0, game.Account.GetQuestProgress(GameEnums.QuestTrackedStat.CardsPlayed));
        game.PlayUntil(() => game.Account.GetQuestProgress(GameEnums.QuestTrackedStat.CardsPlayed) == 2);
    }

    [Fact]
    public void A_heros_attack_does_not_count_as_a_fighters_attack()
    {
        const int stickId = 124, lollopId = 10;
        using var game = new MatchFixture { HasBot = false };
        StartComputerMatch(game);
        Assert.Equal(0, CountFighterAttacksAfter(stickId));
        Assert.Equal(1, CountFighterAttacksAfter(lollopId));

        int CountFighterAttacksAfter(int card)
        {
            var (own, enemy) = (GameplayService.gameState.currentPlayer!, GameplayService.gameState.currentOpponent!);
            ((Player)own.player).SendFightPlayerMessage(own.CreateRuntimeCard(new(card, false))!,
                TargetData.Hero(enemy));
            return game.Account.GetQuestProgress(GameEnums.QuestTrackedStat.AttackEnemyKavomariwithFightersXTimes);
        }
    }

    [Fact]
    public void A_fighter_that_dies_in_both_match_states_counts_once()
    {
        const int lollopId = 10;
        using var game = new MatchFixture { HasBot = false };
        var computer = StartComputerMatch(game);
        var shown = game.DealCard(computer.aiPlayer, lollopId, GameEnums.GameZonesEnum.Board);
        foreach (var copy in MatchFixture.StateCopies)
            copy.GetPlayer(computer.viewID)!.board.cards.Single(card => card.instanceId == shown.instanceId)
                .life.baseValue = 0;
        Assert.Equal(1, game.Account.GetQuestProgress(GameEnums.QuestTrackedStat.FightersKilled));
    }

    static void WaitForTurnOf(AIPlayer computer, MatchFixture game)
    {
        if (!computer.aiPlayer.isActivePlayer)
            game.Gameplay.gameplayController!.StopTurn(GameplayService.gameState.currentPlayer);
        game.PlayUntil(() => computer.aiPlayer.isActivePlayer && GameplayService.steps.IsIdle);
    }

    /// <summary>Starts a match against the computer without a bot for the local player.</summary>
    static AIPlayer StartComputerMatch(MatchFixture game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null);
        new MatchBot().Play();
        game.PlayUntil(() => GameplayService.gameState.gameStarted);
        return (AIPlayer)GameplayService.gameState.currentOpponent!.player;
    }
}
