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

        Assert.Null(MatchLog.FindDifference(game.Log!.RefereeSteps, game.Log.ShownSteps));
        Assert.True(attempts > 1000);
    }

    [Fact]
    public void A_deck_that_breaks_the_rules_is_refused()
    {
        using var game = new MatchFixture();
        var look = GameTables.Shipped.KorvuLooks.korvuLocalData[3];
        CardID[] legal = [.. TestMatchAccount.CreateLegalDeck(3).cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount))];
        var token = new CardID(GameTables.Shipped.CardCatalogue.First(card => card.cardSetID == 0).currentId, false);
        Assert.Equal(legal, FilterDeck(legal));
        Assert.Equal(legal[..38], FilterDeck([.. legal[..38], token, new CardID(-5, false)]));
        Assert.Equal(legal, FilterDeck([.. legal, .. legal]));
        Assert.Empty(FilterDeck([.. Enumerable.Repeat(legal[0], 40)]));

        IEnumerable<CardID> FilterDeck(CardID[] cards) =>
            RegisteredDeckOwner.SelectAllowedCards(cards, look, ShownState.environment, GameTables.Shipped);
    }

    /// <summary>
    /// A manipulated game plays a fighter that is too expensive and attacks with it until the enemy's hero is defeated.
    /// </summary>
    [Fact]
    public void The_server_ignores_actions_that_the_referee_refuses()
    {
        var match = new RecordedMatch(new(GameTables.Shipped), seed: 1);
        match.Begin();
        var (own, enemy) = (match.State.currentPlayer!, match.State.currentOpponent!);
        var mostExpensive = own.hand.cards.MaxBy(static card => card.definition.costs.Sum(static cost => cost.value))!;
        Assert.NotNull(Rulebook.CheckPlay(match.State, mostExpensive));
        var stamina = enemy.damageToDefeat;
        match.RequestAction(new MatchAction.PlayCard(own.photonID, mostExpensive.instanceId, 0, null));
        for (var i = 0; i < 12; i++)
            match.RequestAction(new MatchAction.Attack(own.photonID, mostExpensive.instanceId, null));

        Assert.Equal(stamina, enemy.damageToDefeat);
        match.PlayToEnd();
    }

    static int TryToCheat()
    {
        var (own, other) = (ShownState.currentPlayer!, ShownState.currentOpponent!);
        var player = RefereeState.players[own.photonID];
        var deck = player.deck.cards;
        var hand = player.hand.cards;
        var board = player.board.cards;
        var attempts = 0;

        // Actions in the name of the other player
        SendToReferee(OtherDevice, NetworkProtocol.StopTurn, null);
        SendToReferee(OtherDevice, NetworkProtocol.ServerPlayerResign,
            new PlayerResignMessage { photonId = own.photonID });
        SendToReferee(OtherDevice, NetworkProtocol.SendKorvuPower,
            new ActivateKorvuPowerMessage { playerNetId = own.photonID });
        if (hand.Count > 0)
            SendToReferee(OtherDevice, NetworkProtocol.MoveCard, CreateMove(hand[0], from: 1));
        if (board.Count > 0)
            SendToReferee(OtherDevice, NetworkProtocol.FightPlayer,
                new FightPlayerMessage { attackingPlayerNetId = own.photonID, cardInstanceId = board[0].instanceId });

        // Cards that are not in the hand, and a second starting hand
        if (deck.Count > 0)
        {
            SendToReferee(OwnDevice, NetworkProtocol.MoveCard, CreateMove(deck[0], from: 0));
            SendToReferee(OwnDevice, NetworkProtocol.MoveCard, CreateMove(deck[0], from: 1));
        }
        SendToReferee(OwnDevice, NetworkProtocol.StartingHandSelection,
            new StartingHandSelectionMessage
            {
                playerNetId = own.photonID, cardIds = [.. deck.Take(3).Select(card => card.cardId)],
            });

        // Actions outside the own turn
        if (!own.isActivePlayer && RefereeState.currentPlayer != player)
        {
            SendToReferee(OwnDevice, NetworkProtocol.SendKorvuPower,
                new ActivateKorvuPowerMessage { playerNetId = own.photonID });
            foreach (var card in board)
                SendToReferee(OwnDevice, NetworkProtocol.FightPlayer,
                    new FightPlayerMessage { attackingPlayerNetId = own.photonID, cardInstanceId = card.instanceId });
        }

        // Cards that are too expensive, attacks of fighters that sleep or have already attacked, and a second use of
        // the power
        if (RefereeState.currentPlayer == player)
        {
            var mana = player.mana.effectiveValue;
            foreach (var card in hand.FindAll(card => card.definition.manaCost > mana))
                SendToReferee(OwnDevice, NetworkProtocol.MoveCard, CreateMove(card, from: 1));
            foreach (var card in board.FindAll(static card => card.HasKeyword(GameEnums.CardPassivesEnum.Sleep)
                || card.attackCount > 1))
                SendToReferee(OwnDevice, NetworkProtocol.FightPlayer,
                    new FightPlayerMessage { attackingPlayerNetId = own.photonID, cardInstanceId = card.instanceId });
            if (player.hasUsedPower)
                SendToReferee(OwnDevice, NetworkProtocol.SendKorvuPower,
                    new ActivateKorvuPowerMessage { playerNetId = own.photonID });
        }

        // Messages that only the referee may send
        SendToClient(NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = other.photonID });
        SendToClient(NetworkProtocol.EndTurn,
            new EndTurnMessage { viewID = own.photonID, activePlayer = own.photonID });
        SendToClient(NetworkProtocol.PlayerAttacked,
            new PlayerAttackedMessage { attackingPlayerNetId = other.photonID });
        SendToClient(NetworkProtocol.FailedToDrawCard,
            new FailedToDrawCardMessage { playerNetId = own.photonID, currentFatigueCount = 30 });
        return attempts;

        MoveCardMessage CreateMove(RuntimeCard card, int from) => new()
        {
            playerNetId = own.photonID, cardInstanceId = card.instanceId, originZoneId = from, destinationZoneId = 2,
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
