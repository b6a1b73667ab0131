namespace Korvu.Game.Tests.Battle;

public class TurnTests
{
    static GameState RefereeState => MasterServerManager.Instance!.gameState;

    [Fact]
    public void A_player_who_does_nothing_gets_a_shorter_next_turn()
    {
        using var game = new MatchFixture { HasBot = false };
        var localPlayer = StartFirstTurn(game);
        Assert.Equal(75, RefereeState.turnDuration);

        game.Play(74);
        Assert.True(RefereeState.timeRemaining is > 0 and < 7);
        game.Play(10);
        Assert.Equal(0, RefereeState.timeRemaining);
        // The referee does not end the turn. The player's device has to do it.
        Assert.True(localPlayer.isActivePlayer);
        GameplayService.Instance!.gameplayController!.StopTurn(localPlayer);
        Assert.False(localPlayer.isActivePlayer);
        game.PlayUntil(() => localPlayer.isActivePlayer, seconds: 200);
        Assert.Equal(7, RefereeState.turnDuration);
    }

    [Fact]
    public void A_card_that_the_referee_refuses_is_back_in_the_hand_by_the_next_turn()
    {
        using var game = new MatchFixture { HasBot = false };
        var localPlayer = StartFirstTurn(game);
        var card = game.DealCard(localPlayer, 2);
        localPlayer.mana.baseValue = 10;
        RefereeState.players[localPlayer.photonID].mana.baseValue = 0;
        var cardView = localPlayer.HandCards.OfType<IHandCardView>().First(view => view.card == card);
        ((Player)localPlayer.player).TryPlayCard(cardView, null);
        game.PlayUntil(() => localPlayer.board.cards.Contains(card));
        game.Play(3);
        GameplayService.Instance!.gameplayController!.StopTurn(localPlayer);
        game.PlayUntil(() => localPlayer.isActivePlayer, seconds: 200);

        var refereePlayer = RefereeState.players[localPlayer.photonID];
        Assert.Contains(refereePlayer.hand.cards, refereeCard => refereeCard.instanceId == card.instanceId);
        foreach (var (localZone, refereeZone) in new[] { (localPlayer.hand, refereePlayer.hand),
            (localPlayer.board, refereePlayer.board) })
            Assert.Equal(refereeZone.cards.Select(other => other.instanceId),
                localZone.cards.Select(other => other.instanceId));
        Assert.Equal(refereePlayer.mana.effectiveValue, localPlayer.mana.effectiveValue);
    }

    /// <summary>Card 157 attacks with 6 damage and heals the attacked hero by 1.</summary>
    [Fact]
    public void A_hero_who_is_healed_after_a_deadly_attack_still_loses()
    {
        using var game = new MatchFixture { HasBot = false };
        var localPlayer = StartFirstTurn(game);
        var fighter = game.DealCard(localPlayer, 157, GameEnums.GameZonesEnum.Board);
        var enemy = GameplayService.gameState.currentOpponent!;
        foreach (var copy in MatchFixture.StateCopies)
            copy.players[enemy.photonID].life.baseValue = 6;
        ((Player)localPlayer.player).SendFightPlayerMessage(fighter, TargetData.Hero(enemy)).Apply();
        game.PlayUntil(() => game.IsMatchOver);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
    }

    [Fact]
    public void A_player_who_gives_up_loses_and_can_start_another_match()
    {
        using var game = new MatchFixture();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null && GameplayService.gameState.gameStarted);
        var message = new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer!.photonID };
        MasterServerManager.Instance!.RaiseNetworkEvent(null, NetworkProtocol.ServerPlayerResign,
            message.SeralizeData(), Korvu.Realtime.ReceiverGroup.MasterClient);
        Assert.True(game.IsMatchOver);
        Assert.False(GameNetworkClient.Instance!.localPlayerWon);

        game.Play(3);
        game.LeaveMatch();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, seconds: 3000);
        Assert.Null(MatchLog.FindDifference(game.Log!.RefereeStates, game.Log.ShownStates));
    }

    [Fact]
    public void A_card_that_is_created_in_the_hand_does_not_change_the_deck()
    {
        using var game = new MatchFixture { HasBot = false };
        var localPlayer = StartFirstTurn(game);
        game.Play(5);
        var (deckSize, handSize) = (localPlayer.deck.numCards, localPlayer.hand.cards.Count);
        // Creates a card in both copies of the match, as the effect of a spell does.
        foreach (var copy in (GameState[])[GameplayService.gameState, RefereeState])
        {
            var player = copy.GetPlayer(localPlayer.photonID)!;
            copy.effectSolver!.DrawSpecificCards(player, [player.CreateRuntimeCard(player.hand.cards[0].cardId)!]);
        }
        game.Play(3);
        Assert.Equal((deckSize, handSize + 1), (localPlayer.deck.numCards, localPlayer.hand.cards.Count));
    }

    /// <summary>Starts a match against the computer and plays until the player's first turn.</summary>
    static PlayerInfo StartFirstTurn(MatchFixture game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null);
        // The first action of a bot is to choose the starting hand.
        new MatchBot().Play();
        var localPlayer = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => localPlayer.isActivePlayer);
        return localPlayer;
    }
}
