using Korvu.Rules.Simulation;

namespace Korvu.Game.Tests.Battle;

public class OfflineMatchTests
{
    /// <summary>-1 stands for an opponent with random cards.</summary>
    public static TheoryData<int> MasterIndexes => [-1, 0, 1, 2, 3, 4, 5];

    [Theory]
    [MemberData(nameof(MasterIndexes))]
    public void All_copies_and_quests_agree_on_the_result_of_a_match_against_the_computer(int masterIndex)
    {
        using var game = new MatchFixture();
        game.PlayerData.aiDeck = masterIndex < 0 ? null : TestPlayerDataForMatch.GetMasterDeck(masterIndex);
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, timeoutGameSeconds: 3000);

        Assert.Null(MatchLog.FindDifference(game.Log!.RefereeStates, game.Log.ShownStates));
        Assert.Equal(1, game.PlayerData.GetQuestProgress(GameEnums.QuestTrackedStat.GamesPlayed));
        Assert.Equal(GameNetworkClient.Instance!.localPlayerWon ? 1 : 0,
            game.PlayerData.GetQuestProgress(GameEnums.QuestTrackedStat.GamesWon));
        Assert.Equal(0, game.PlayerData.CheatReportCount);

        var (state, recording) =
            (GameplayService.gameState, MatchRecording.FromJson(game.ReplayRecorder!.Recording!.ToJson()));
        var winner = GameNetworkClient.Instance.localPlayerWon ? state.currentPlayer : state.currentOpponent;
        Assert.Equal(winner!.photonID,
            new SimulatedMatch(CardList.FromContent(), recording, Copies.All).Play().WinnerId);
    }

    [Fact]
    public void The_card_that_ends_a_match_still_takes_effect_on_the_losers_device()
    {
        const int nineDamageSpellId = 468;
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        var computer = StartMatchAgainstComputer(game);
        PassTurnTo(computer, game);
        var finalCard = game.AddCard(computer.aiPlayer, nineDamageSpellId);
        foreach (var copy in MatchFixture.StateCopies)
        {
            var computerPlayer = copy.GetPlayer(computer.viewID)!;
            copy.GetOppositePlayer(computerPlayer.photonID)!.life.baseValue = 5;
            computerPlayer.mana.baseValue = 10;
        }
        Assert.True(computer.TryToPlayCard(finalCard));
        game.PlayUntil(() => game.IsMatchOver);
        game.Play(seconds: 3);
        Assert.Equal(0, GameplayService.gameState.currentPlayer!.life.effectiveValue);
    }

    [Fact]
    public void Every_played_card_counts_for_quests_once()
    {
        const int lollopFighterId = 10, suckerDartSpellId = 349;
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        StartMatchAgainstComputer(game);
        var localPlayer = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => localPlayer.isActivePlayer && GameplayService.steps.IsIdle);
        foreach (var copy in MatchFixture.StateCopies)
            copy.GetPlayer(localPlayer.photonID)!.mana.baseValue = 10;
        foreach (var cardId in new[] { lollopFighterId, suckerDartSpellId })
        {
            var card = game.AddCard(localPlayer, cardId);
            var cardView = localPlayer.HandCards.OfType<IHandCardView>().Single(view => view.card == card);
            ((Player)localPlayer.player).TryPlayCard(cardView,
                cardId == suckerDartSpellId ? TargetData.Hero(GameplayService.gameState.currentOpponent!) : null);
        }
        // Both cards are still waiting in the action queue and do not count yet.
        Assert.Equal(0, game.PlayerData.GetQuestProgress(GameEnums.QuestTrackedStat.CardsPlayed));
        game.PlayUntil(() => game.PlayerData.GetQuestProgress(GameEnums.QuestTrackedStat.CardsPlayed) == 2);
    }

    [Fact]
    public void A_heros_attack_does_not_count_as_a_fighters_attack()
    {
        const int stickWeaponId = 124, lollopFighterId = 10;
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        StartMatchAgainstComputer(game);
        Assert.Equal(0, AttackAndCountFighterAttacks(attackerCardId: stickWeaponId));
        Assert.Equal(1, AttackAndCountFighterAttacks(attackerCardId: lollopFighterId));

        int AttackAndCountFighterAttacks(int attackerCardId)
        {
            var localPlayer = GameplayService.gameState.currentPlayer!;
            var attacker = localPlayer.CreateRuntimeCard(new(attackerCardId, _isGold: false))!;
            ((Player)localPlayer.player).SendFightPlayerMessage(attacker,
                TargetData.Hero(GameplayService.gameState.currentOpponent!));
            return game.PlayerData.GetQuestProgress(GameEnums.QuestTrackedStat.AttackEnemyKavomariwithFightersXTimes);
        }
    }

    [Fact]
    public void A_defeated_fighter_counts_for_quests_once()
    {
        const int lollopFighterId = 10;
        using var game = new MatchFixture { BotPlaysForLocalPlayer = false };
        var computer = StartMatchAgainstComputer(game);
        var fighter = game.AddCard(computer.aiPlayer, lollopFighterId, GameEnums.GameZonesEnum.Board);
        foreach (var copy in MatchFixture.StateCopies)
            copy.GetPlayer(computer.viewID)!.board.cards.Single(card => card.instanceId == fighter.instanceId)
                .life.baseValue = 0;
        Assert.Equal(1, game.PlayerData.GetQuestProgress(GameEnums.QuestTrackedStat.FightersKilled));
    }

    static void PassTurnTo(AIPlayer computer, MatchFixture game)
    {
        if (!computer.aiPlayer.isActivePlayer)
            game.Gameplay.gameplayController!.StopTurn(GameplayService.gameState.currentPlayer);
        game.PlayUntil(() => computer.aiPlayer.isActivePlayer && GameplayService.steps.IsIdle);
    }

    static AIPlayer StartMatchAgainstComputer(MatchFixture game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null);
        // The first action of a MatchBot is to choose the local player's starting hand.
        new MatchBot().Play();
        game.PlayUntil(() => GameplayService.gameState.gameStarted);
        return (AIPlayer)GameplayService.gameState.currentOpponent!.player;
    }
}
