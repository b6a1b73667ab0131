using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.Battle;

public class CheatingTests
{
    const int OwnDevice = 1, OtherDevice = 2;

    static GameState ShownState => GameplayService.gameState;

    static GameState RefereeState => MasterServerManager.Instance!.gameState;

    /// <summary>Tries to cheat in every possible way during a whole match. The match must not be affected.</summary>
    [Fact]
    public void Cheating_changes_nothing()
    {
        using var game = new MatchFixture();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null && ShownState.gameStarted);
        var attempts = 0;
        game.PlayUntil(() =>
        {
            if (GameplayService.steps.IsIdle && !ShownState.gameEnded)
                attempts += TryToCheat();
            return game.IsMatchOver;
        }, seconds: 3000);

        Assert.Null(MatchLog.FindDifference(game.Log!.RefereeStates, game.Log.ShownStates));
        Assert.True(attempts > 1000);
    }

    [Fact]
    public void Cards_that_break_the_deck_rules_are_removed()
    {
        using var game = new MatchFixture();
        var appearance = GameTables.Shipped.KorvuLooks.korvuLocalData[3];
        CardID[] legalDeck = [.. TestMatchAccount.CreateLegalDeck(3).cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount))];
        var tokenCard =
            new CardID(GameTables.Shipped.CardCatalogue.First(card => card.cardSetID == 0).currentId, false);
        Assert.Equal(legalDeck, FilterDeck(legalDeck));
        Assert.Equal(legalDeck[..38], FilterDeck([.. legalDeck[..38], tokenCard, new CardID(-5, false)]));
        Assert.Equal(legalDeck, FilterDeck([.. legalDeck, .. legalDeck]));
        Assert.Empty(FilterDeck([.. Enumerable.Repeat(legalDeck[0], 40)]));

        IEnumerable<CardID> FilterDeck(CardID[] cards) =>
            RegisteredDeckOwner.SelectAllowedCards(cards, appearance, ShownState.environment, GameTables.Shipped);
    }

    /// <summary>A manipulated game plays a fighter that is too expensive, and attacks with it twelve times.</summary>
    [Fact]
    public void The_server_ignores_actions_that_the_referee_refuses()
    {
        var match = new RecordedMatch(new(GameTables.Shipped), seed: 1);
        match.Begin();
        var (player, enemy) = (match.State.currentPlayer!, match.State.currentOpponent!);
        var mostExpensiveCard =
            player.hand.cards.MaxBy(static card => card.definition.costs.Sum(static cost => cost.value))!;
        Assert.NotNull(Rulebook.FindPlayRefusal(match.State, mostExpensiveCard));
        var damageToDefeat = enemy.damageToDefeat;
        match.RequestAction(new MatchAction.PlayCard(player.photonID, mostExpensiveCard.instanceId, 0, null));
        for (var i = 0; i < 12; i++)
            match.RequestAction(new MatchAction.Attack(player.photonID, mostExpensiveCard.instanceId, null));

        Assert.Equal(damageToDefeat, enemy.damageToDefeat);
        // Throws if the server's copy of the match differs from the referee's.
        match.PlayToEnd();
    }

    static int TryToCheat()
    {
        var (localPlayer, opponent) = (ShownState.currentPlayer!, ShownState.currentOpponent!);
        var playerId = localPlayer.photonID;
        var refereePlayer = RefereeState.players[playerId];
        var deck = refereePlayer.deck.cards;
        var hand = refereePlayer.hand.cards;
        var board = refereePlayer.board.cards;
        var attempts = 0;

        // Actions that the other device sends in this player's name
        SendToReferee(OtherDevice, NetworkProtocol.StopTurn, null);
        SendToReferee(OtherDevice, NetworkProtocol.ServerPlayerResign,
            new PlayerResignMessage { photonId = playerId });
        SendToReferee(OtherDevice, NetworkProtocol.SendKorvuPower,
            new ActivateKorvuPowerMessage { playerNetId = playerId });
        if (hand.Count > 0)
            SendToReferee(OtherDevice, NetworkProtocol.MoveCard, CreateMove(hand[0], GameZonesEnum.Hand));
        if (board.Count > 0)
            SendToReferee(OtherDevice, NetworkProtocol.FightPlayer,
                new FightPlayerMessage { attackingPlayerNetId = playerId, cardInstanceId = board[0].instanceId });

        // Cards that are not in the hand, and a second choice of the starting hand
        if (deck.Count > 0)
        {
            SendToReferee(OwnDevice, NetworkProtocol.MoveCard, CreateMove(deck[0], GameZonesEnum.Deck));
            SendToReferee(OwnDevice, NetworkProtocol.MoveCard, CreateMove(deck[0], GameZonesEnum.Hand));
        }
        SendToReferee(OwnDevice, NetworkProtocol.StartingHandSelection,
            new StartingHandSelectionMessage
            {
                playerNetId = playerId, cardIds = [.. deck.Take(3).Select(card => card.cardId)],
            });

        // Actions during the opponent's turn
        if (!localPlayer.isActivePlayer && RefereeState.currentPlayer != refereePlayer)
        {
            SendToReferee(OwnDevice, NetworkProtocol.SendKorvuPower,
                new ActivateKorvuPowerMessage { playerNetId = playerId });
            foreach (var card in board)
                SendToReferee(OwnDevice, NetworkProtocol.FightPlayer,
                    new FightPlayerMessage { attackingPlayerNetId = playerId, cardInstanceId = card.instanceId });
        }

        // Cards that are too expensive, attacks of fighters that sleep or have already attacked twice, and a second
        // use of the power
        if (RefereeState.currentPlayer == refereePlayer)
        {
            var mana = refereePlayer.mana.effectiveValue;
            foreach (var card in hand.FindAll(card => card.definition.manaCost > mana))
                SendToReferee(OwnDevice, NetworkProtocol.MoveCard, CreateMove(card, GameZonesEnum.Hand));
            foreach (var card in board.FindAll(static card => card.HasKeyword(GameEnums.CardPassivesEnum.Sleep)
                || card.attackCount > 1))
                SendToReferee(OwnDevice, NetworkProtocol.FightPlayer,
                    new FightPlayerMessage { attackingPlayerNetId = playerId, cardInstanceId = card.instanceId });
            if (refereePlayer.hasUsedPower)
                SendToReferee(OwnDevice, NetworkProtocol.SendKorvuPower,
                    new ActivateKorvuPowerMessage { playerNetId = playerId });
        }

        // Messages that only the referee may send
        SendToClient(NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = opponent.photonID });
        SendToClient(NetworkProtocol.EndTurn,
            new EndTurnMessage { viewID = playerId, activePlayer = playerId });
        SendToClient(NetworkProtocol.PlayerAttacked,
            new PlayerAttackedMessage { attackingPlayerNetId = opponent.photonID });
        SendToClient(NetworkProtocol.FailedToDrawCard,
            new FailedToDrawCardMessage { playerNetId = playerId, currentFatigueCount = 30 });
        return attempts;

        MoveCardMessage CreateMove(RuntimeCard card, GameZonesEnum from) => new()
        {
            playerNetId = playerId, cardInstanceId = card.instanceId, originZoneId = (int)from,
            destinationZoneId = (int)GameZonesEnum.Board,
        };

        void SendToReferee(int sender, byte code, SeralizedMessage? message)
        {
            attempts++;
            foreach (var handler in MasterServerManager.Instance!.handlers.ToArray())
                handler.OnEvent(new EventData(code, message?.SeralizeData(), sender));
        }

        void SendToClient(byte code, SeralizedMessage message)
        {
            attempts++;
            ((IRealtimeCallbacks)GameNetworkClient.Instance!).OnEvent(new EventData(code,
                message.SeralizeData(), OtherDevice));
        }
    }
}
