using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.Battle;

public class CheatingTests
{
    const int OwnActorNumber = 1, OpponentActorNumber = 2;

    static GameState ShownState => GameplayService.gameState;

    static GameState RefereeState => MasterServerManager.Instance!.gameState;

    [Fact]
    public void Cheating_does_not_affect_the_match()
    {
        using var game = new MatchFixture();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null && ShownState.gameStarted);
        var attemptCount = 0;
        game.PlayUntil(() =>
        {
            if (GameplayService.steps.IsIdle && !ShownState.gameEnded)
                attemptCount += TryAllCheats();
            return game.IsMatchOver;
        }, timeoutGameSeconds: 3000);

        Assert.Null(MatchLog.FindDifference(game.Log!.RefereeStates, game.Log.ShownStates));
        Assert.True(attemptCount > 1000);
    }

    [Fact]
    public void Cards_that_break_the_deck_rules_are_removed()
    {
        using var game = new MatchFixture();
        const int korvuIndex = 3;
        // Each card in a deck must belong to the discipline or to a trait in the Korvu's look, such as the hat.
        var look = GameTables.Shipped.KorvuLooks.korvuLocalData[korvuIndex];
        CardID[] legalDeck = [.. TestPlayerDataForMatch.CreateLegalDeck(korvuIndex).cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount))];
        var tokenCard = new CardID(
            GameTables.Shipped.CardRules.First(card => card.cardSetID == 0).currentId, _isGold: false);
        var unknownCard = new CardID(-5, _isGold: false);
        Assert.Equal(legalDeck, FilterDeck(legalDeck));
        Assert.Equal(legalDeck[..38], FilterDeck([.. legalDeck[..38], tokenCard, unknownCard]));
        Assert.Equal(legalDeck, FilterDeck([.. legalDeck, .. legalDeck]));
        // If the first 40 cards contain too many copies of a card, all its copies are removed.
        Assert.Empty(FilterDeck([.. Enumerable.Repeat(legalDeck[0], 40)]));

        IEnumerable<CardID> FilterDeck(CardID[] cards) =>
            MatchDeckCheck.SelectAllowedCards(cards, look, ShownState.environment, GameTables.Shipped);
    }

    [Fact]
    public void The_server_ignores_actions_that_the_referee_refuses()
    {
        var match = new ServerCheckedMatch(new(GameTables.Shipped), seed: 1);
        match.PlayToFirstTurn();
        var (player, opponent) = (match.State.currentPlayer!, match.State.currentOpponent!);
        var mostExpensiveCard =
            player.hand.cards.MaxBy(static card => card.definition.costs.Sum(static cost => cost.value))!;
        Assert.NotNull(Rulebook.FindPlayRefusal(match.State, mostExpensiveCard));
        var oldLifeAndArmor = opponent.lifeAndArmor;
        match.RequestAction(new PlayerAction.PlayCard(player.photonID, mostExpensiveCard.instanceId, BoardIndex: 0,
            Target: null));
        // The server must ignore every refused attack, not only the first one.
        for (var i = 0; i < 12; i++)
            match.RequestAction(new PlayerAction.Attack(player.photonID, mostExpensiveCard.instanceId, Fighter: null));

        Assert.Equal(oldLifeAndArmor, opponent.lifeAndArmor);
        // Throws if the server's copy of the match differs from the referee's.
        match.PlayToEnd();
    }

    static int TryAllCheats()
    {
        var (localPlayer, opponent) = (ShownState.currentPlayer!, ShownState.currentOpponent!);
        var playerId = localPlayer.photonID;
        var playerInRefereeState = RefereeState.players[playerId];
        var deck = playerInRefereeState.deck.cards;
        var hand = playerInRefereeState.hand.cards;
        var board = playerInRefereeState.board.cards;
        var attemptCount = 0;

        // Actions that the opponent's device sends in the local player's name
        SendToReferee(OpponentActorNumber, NetworkProtocol.StopTurn, message: null);
        SendToReferee(OpponentActorNumber, NetworkProtocol.ServerPlayerResign,
            new PlayerResignMessage { photonId = playerId });
        SendToReferee(OpponentActorNumber, NetworkProtocol.SendKorvuPower,
            new ActivateKorvuPowerMessage { playerNetId = playerId });
        if (hand.Count > 0)
            SendToReferee(OpponentActorNumber, NetworkProtocol.MoveCard, CreateMove(hand[0], GameZonesEnum.Hand));
        if (board.Count > 0)
            SendToReferee(OpponentActorNumber, NetworkProtocol.FightPlayer,
                new FightPlayerMessage { attackingPlayerNetId = playerId, cardInstanceId = board[0].instanceId });

        if (deck.Count > 0)
        {
            SendToReferee(OwnActorNumber, NetworkProtocol.MoveCard, CreateMove(deck[0], GameZonesEnum.Deck));
            SendToReferee(OwnActorNumber, NetworkProtocol.MoveCard, CreateMove(deck[0], GameZonesEnum.Hand));
        }
        SendToReferee(OwnActorNumber, NetworkProtocol.StartingHandSelection,
            new StartingHandSelectionMessage
            {
                playerNetId = playerId, cardIds = [.. deck.Take(3).Select(card => card.cardId)],
            });

        if (!localPlayer.isActivePlayer && RefereeState.currentPlayer != playerInRefereeState)
        {
            SendToReferee(OwnActorNumber, NetworkProtocol.SendKorvuPower,
                new ActivateKorvuPowerMessage { playerNetId = playerId });
            foreach (var card in board)
                SendToReferee(OwnActorNumber, NetworkProtocol.FightPlayer,
                    new FightPlayerMessage { attackingPlayerNetId = playerId, cardInstanceId = card.instanceId });
        }

        // Cards that are too expensive, attacks of fighters that sleep or have already attacked twice, and a second
        // use of the power
        if (RefereeState.currentPlayer == playerInRefereeState)
        {
            var mana = playerInRefereeState.mana.effectiveValue;
            foreach (var card in hand.FindAll(card => card.definition.manaCost > mana))
                SendToReferee(OwnActorNumber, NetworkProtocol.MoveCard, CreateMove(card, GameZonesEnum.Hand));
            foreach (var card in board.FindAll(static card => card.HasKeyword(GameEnums.CardPassivesEnum.Sleep)
                || card.attackCountThisTurn > 1))
                SendToReferee(OwnActorNumber, NetworkProtocol.FightPlayer,
                    new FightPlayerMessage { attackingPlayerNetId = playerId, cardInstanceId = card.instanceId });
            if (playerInRefereeState.hasUsedPowerThisTurn)
                SendToReferee(OwnActorNumber, NetworkProtocol.SendKorvuPower,
                    new ActivateKorvuPowerMessage { playerNetId = playerId });
        }

        // Messages that only the referee may send
        SendToOwnDevice(NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = opponent.photonID });
        SendToOwnDevice(NetworkProtocol.EndTurn,
            new EndTurnMessage { viewID = playerId, activePlayer = playerId });
        SendToOwnDevice(NetworkProtocol.PlayerAttacked,
            new PlayerAttackedMessage { attackingPlayerNetId = opponent.photonID });
        SendToOwnDevice(NetworkProtocol.FailedToDrawCard,
            new FailedToDrawCardMessage { playerNetId = playerId, currentFatigueCount = 30 });
        return attemptCount;

        MoveCardMessage CreateMove(RuntimeCard card, GameZonesEnum origin) => new()
        {
            playerNetId = playerId, cardInstanceId = card.instanceId, originZoneId = (int)origin,
            destinationZoneId = (int)GameZonesEnum.Board,
        };

        void SendToReferee(int sender, byte code, SeralizedMessage? message)
        {
            attemptCount++;
            foreach (var handler in MasterServerManager.Instance!.handlers.ToArray())
                handler.OnEvent(new EventData(code, message?.SeralizeData(), sender));
        }

        void SendToOwnDevice(byte code, SeralizedMessage message)
        {
            attemptCount++;
            ((IRealtimeCallbacks)GameNetworkClient.Instance!).OnEvent(new EventData(code,
                message.SeralizeData(), OpponentActorNumber));
        }
    }
}
