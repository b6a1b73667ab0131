namespace Korvu.Game.Tests.Battle;

public class TurnTests
{
    static GameState RefereeState => MasterServerManager.Instance!.gameState;

    /// <summary>
    /// A player who does nothing in a turn gets less time in the next one. The referee does not end turns when their
    /// time is over. The player's game does that.
    /// </summary>
    [Fact]
    public void An_idle_player_gets_a_short_turn()
    {
        using var game = new MatchFixture { HasBot = false };
        var own = StartFirstTurn(game);
        Assert.Equal(75, RefereeState.turnDuration);

        game.Play(74);
        Assert.True(RefereeState.timeRemaining is > 0 and < 7);
        game.Play(10);
        Assert.Equal(0, RefereeState.timeRemaining);
        Assert.True(own.isActivePlayer);
        GameplayService.Instance!.gameplayController!.StopTurn(own);
        Assert.False(own.isActivePlayer);
        game.PlayUntil(() => own.isActivePlayer, seconds: 200);
        Assert.Equal(7, RefereeState.turnDuration);
    }

    /// <summary>
    /// Only a manipulated game plays a card that the referee refuses. The next turn restores the referee's state.
    /// </summary>
    [Fact]
    public void A_card_that_the_referee_refuses_is_back_in_the_hand_by_the_next_turn()
    {
        using var game = new MatchFixture { HasBot = false };
        var own = StartFirstTurn(game);
        var card = game.DealCard(own, 2);
        own.mana.baseValue = 10;
        RefereeState.players[own.photonID].mana.baseValue = 0;
        ((Player)own.player).TryPlayCard(own.HandCards.OfType<IHandCardView>().First(view => view.card == card), null);
        game.PlayUntil(() => own.board.cards.Contains(card));
        game.Play(3);
        GameplayService.Instance!.gameplayController!.StopTurn(own);
        game.PlayUntil(() => own.isActivePlayer, seconds: 200);

        var refereePlayer = RefereeState.players[own.photonID];
        Assert.Contains(refereePlayer.hand.cards, other => other.instanceId == card.instanceId);
        foreach (var (ownZone, refereeZone) in new[] { (own.hand, refereePlayer.hand),
            (own.board, refereePlayer.board) })
            Assert.Equal(refereeZone.cards.Select(other => other.instanceId),
                ownZone.cards.Select(other => other.instanceId));
        Assert.Equal(refereePlayer.mana.effectiveValue, own.mana.effectiveValue);
    }

    /// <summary>Card 157 attacks with 6 damage and heals the attacked hero by 1.</summary>
    [Fact]
    public void A_hero_healed_after_the_deadly_attack_has_still_lost()
    {
        using var game = new MatchFixture { HasBot = false };
        var own = StartFirstTurn(game);
        var fighter = game.DealCard(own, 157, GameEnums.GameZonesEnum.Board);
        var enemy = GameplayService.gameState.currentOpponent!;
        foreach (var copy in MatchFixture.StateCopies)
            copy.players[enemy.photonID].life.baseValue = 6;
        ((Player)own.player).SendFightPlayerMessage(fighter, TargetData.Hero(enemy)).Apply();
        game.PlayUntil(() => game.IsMatchOver);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
    }

    [Fact]
    public void A_player_who_gives_up_loses()
    {
        using var game = new MatchFixture();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null && GameplayService.gameState.gameStarted);
        var message = new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer!.photonID };
        MasterServerManager.Instance!.RaiseNetworkEvent(null, NetworkProtocol.ServerPlayerResign,
            message.SeralizeData(), Korvu.Realtime.ReceiverGroup.MasterClient);
        Assert.True(game.IsMatchOver);
        Assert.False(GameNetworkClient.Instance!.localPlayerWon);

        // Another match can follow in the same game.
        game.Play(3);
        game.LeaveMatch();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, seconds: 3000);
        Assert.Null(MatchLog.FindDifference(game.Log!.RefereeSteps, game.Log.ShownSteps));
    }

    [Fact]
    public void A_card_that_is_created_in_the_hand_does_not_change_the_deck()
    {
        using var game = new MatchFixture { HasBot = false };
        var own = StartFirstTurn(game);
        game.Play(5);
        var (deck, hand) = (own.deck.numCards, own.hand.cards.Count);
        // Applies the effect of a spell to the states of this device and of the referee.
        foreach (var copy in (GameState[])[GameplayService.gameState, RefereeState])
        {
            var player = copy.GetPlayer(own.photonID)!;
            copy.effectSolver!.DrawSpecificCards(player, [player.CreateRuntimeCard(player.hand.cards[0].cardId)!]);
        }
        game.Play(3);
        Assert.Equal((deck, hand + 1), (own.deck.numCards, own.hand.cards.Count));
    }

    /// <summary>Starts a match against the computer and plays until the player's first turn.</summary>
    static PlayerInfo StartFirstTurn(MatchFixture game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null);
        new MatchBot().Play();
        var own = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => own.isActivePlayer);
        return own;
    }
}
