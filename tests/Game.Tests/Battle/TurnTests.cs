namespace Korvu.Game.Tests.Battle;

public class TurnTests
{
    static GameState Truth => MasterServerManager.Instance!.gameState;

    /// <summary>
    /// A player who does nothing in a turn gets less time in the next one. The referee never ends a turn himself.
    /// </summary>
    [Fact]
    public void An_idle_player_gets_a_short_turn()
    {
        using var game = new MatchTable { HasRobot = false };
        var own = BeginTurn(game);
        Assert.Equal(75, Truth.turnDuration);

        game.Play(74);
        Assert.True(Truth.timeRemaining is > 0 and < 7);
        game.Play(10);
        Assert.Equal(0, Truth.timeRemaining);
        Assert.True(own.isActivePlayer);
        GameplayService.Instance!.gameplayController!.StopTurn(own);
        Assert.False(own.isActivePlayer);
        game.PlayUntil(() => own.isActivePlayer, seconds: 200);
        Assert.Equal(7, Truth.turnDuration);
    }

    /// <summary>
    /// No unchanged game asks for it. If one did, it would not play on with cards that the referee knows elsewhere.
    /// </summary>
    [Fact]
    public void A_card_that_the_referee_refuses_is_back_in_the_hand_by_the_next_turn()
    {
        using var game = new MatchTable { HasRobot = false };
        var own = BeginTurn(game);
        var card = game.Deal(own, 2);
        own.mana.baseValue = 10;
        Truth.players[own.photonID].mana.baseValue = 0;
        ((Player)own.player).TryPlayCard(own.HandCards.OfType<IHandCardView>().First(view => view.card == card), null);
        game.PlayUntil(() => own.board.cards.Contains(card));
        game.Play(3);
        GameplayService.Instance!.gameplayController!.StopTurn(own);
        game.PlayUntil(() => own.isActivePlayer, seconds: 200);

        var truth = Truth.players[own.photonID];
        Assert.Contains(truth.hand.cards, other => other.instanceId == card.instanceId);
        foreach (var (zone, there) in new[] { (own.hand, truth.hand), (own.board, truth.board) })
            Assert.Equal(there.cards.Select(other => other.instanceId), zone.cards.Select(other => other.instanceId));
        Assert.Equal(truth.mana.effectiveValue, own.mana.effectiveValue);
    }

    /// <summary>The card 157 strikes for 6, and gives the hero whom it strikes 1 Stamina.</summary>
    [Fact]
    public void A_hero_healed_after_the_deadly_attack_has_still_lost()
    {
        using var game = new MatchTable { HasRobot = false };
        var own = BeginTurn(game);
        var fighter = game.Deal(own, 157, GameEnums.GameZonesEnum.Board);
        var enemy = GameplayService.gameState.currentOpponent!;
        foreach (var copy in MatchTable.Copies)
            copy.players[enemy.photonID].life.baseValue = 6;
        ((Player)own.player).SendFightPlayerMessage(fighter, TargetData.Hero(enemy)).Apply();
        game.PlayUntil(() => game.IsMatchOver);
        Assert.True(GameNetworkClient.Instance!.localPlayerWon);
    }

    [Fact]
    public void A_player_who_gives_up_loses()
    {
        using var game = new MatchTable();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null && GameplayService.gameState.gameStarted);
        var message = new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer!.photonID };
        MasterServerManager.Instance!.RaiseNetworkEvent(null, NetworkProtocol.ServerPlayerResign,
            message.SeralizeData(), Korvu.Realtime.ReceiverGroup.MasterClient);
        Assert.True(game.IsMatchOver);
        Assert.False(GameNetworkClient.Instance!.localPlayerWon);

        // Another match follows in the same game.
        game.Play(3);
        game.Leave();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.IsMatchOver, seconds: 3000);
        Assert.Null(MatchLog.FindDifference(game.Log!.Referee, game.Log.Shown));
    }

    [Fact]
    public void A_card_that_is_made_for_a_hand_leaves_the_deck_alone()
    {
        using var game = new MatchTable { HasRobot = false };
        var own = BeginTurn(game);
        game.Play(5);
        var (deck, hand) = (own.deck.numCards, own.hand.cards.Count);
        // Applies the effect of a spell to both copies.
        foreach (var copy in (GameState[])[GameplayService.gameState, Truth])
        {
            var player = copy.GetPlayer(own.photonID)!;
            copy.effectSolver!.DrawSpecificCards(player, [player.CreateRuntimeCard(player.hand.cards[0].cardId)!]);
        }
        game.Play(3);
        Assert.Equal((deck, hand + 1), (own.deck.numCards, own.hand.cards.Count));
    }

    /// <summary>Plays against the computer until the player's first turn.</summary>
    static PlayerInfo BeginTurn(MatchTable game)
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null);
        new Robot().Play();
        var own = GameplayService.gameState.currentPlayer!;
        game.PlayUntil(() => own.isActivePlayer);
        return own;
    }
}
