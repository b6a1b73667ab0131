using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.Battle;

public class CheatingTests
{
    const int Device = 1, Stranger = 2;

    static GameState State => GameplayService.gameState;

    static GameState Truth => MasterServerManager.Instance!.gameState;

    /// <summary>Everything that a player could try, all the time. Nothing of it may leave a trace.</summary>
    [Fact]
    public void Cheating_changes_nothing()
    {
        using var game = new MatchTable();
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Log is not null && State.gameStarted);
        var attempts = 0;
        game.PlayUntil(() =>
        {
            if (GameplayService.steps.IsIdle && !State.gameEnded)
                attempts += Cheat();
            return game.IsMatchOver;
        }, seconds: 3000);

        Assert.Null(MatchLog.FindDifference(game.Log!.Referee, game.Log.Shown));
        Assert.True(attempts > 1000);
    }

    [Fact]
    public void A_deck_that_breaks_the_rules_is_refused()
    {
        using var game = new MatchTable();
        var look = GameTables.Shipped.KorvuLooks.korvuLocalData[3];
        CardID[] legal = [.. Rookie.LegalDeck(3).cards.SelectMany(entry => Enumerable.Repeat(entry.id, entry.amount))];
        var token = new CardID(GameTables.Shipped.CardCatalogue.First(card => card.cardSetID == 0).currentId, false);
        Assert.Equal(legal, Admit(legal));
        Assert.Equal(legal[..38], Admit([.. legal[..38], token, new CardID(-5, false)]));
        Assert.Equal(legal, Admit([.. legal, .. legal]));
        Assert.Empty(Admit([.. Enumerable.Repeat(legal[0], 40)]));

        IEnumerable<CardID> Admit(CardID[] cards) =>
            RegisteredDeckOwner.SelectAllowedCards(cards, look, State.environment, GameTables.Shipped);
    }

    /// <summary>
    /// As by a changed game, which plays a fighter that it cannot pay and strikes until the hero falls.
    /// </summary>
    [Fact]
    public void The_server_ignores_actions_that_the_referee_refuses()
    {
        var match = new RecordedMatch(new(GameTables.Shipped), seed: 1);
        match.Begin();
        var (own, enemy) = (match.State.currentPlayer!, match.State.currentOpponent!);
        var dearest = own.hand.cards.MaxBy(static card => card.definition.costs.Sum(static cost => cost.value))!;
        Assert.NotNull(Rulebook.CheckPlay(match.State, dearest));
        var stamina = enemy.damageToDefeat;
        match.Ask(new MatchAction.PlayCard(own.photonID, dearest.instanceId, 0, null));
        for (var i = 0; i < 12; i++)
            match.Ask(new MatchAction.Attack(own.photonID, dearest.instanceId, null));

        Assert.Equal(stamina, enemy.damageToDefeat);
        match.PlayOn();
    }

    static int Cheat()
    {
        var (own, other) = (State.currentPlayer!, State.currentOpponent!);
        var player = Truth.players[own.photonID];
        var deck = player.deck.cards;
        var hand = player.hand.cards;
        var board = player.board.cards;
        var attempts = 0;

        // In another's name.
        Ask(Stranger, NetworkProtocol.StopTurn, null);
        Ask(Stranger, NetworkProtocol.ServerPlayerResign, new PlayerResignMessage { photonId = own.photonID });
        Ask(Stranger, NetworkProtocol.SendKorvuPower, new ActivateKorvuPowerMessage { playerNetId = own.photonID });
        if (hand.Count > 0)
            Ask(Stranger, NetworkProtocol.MoveCard, Move(hand[0], from: 1));
        if (board.Count > 0)
            Ask(Stranger, NetworkProtocol.FightPlayer,
                new FightPlayerMessage { attackingPlayerNetId = own.photonID, cardInstanceId = board[0].instanceId });

        // Cards that are not in the hand, and a second starting hand.
        if (deck.Count > 0)
        {
            Ask(Device, NetworkProtocol.MoveCard, Move(deck[0], from: 0));
            Ask(Device, NetworkProtocol.MoveCard, Move(deck[0], from: 1));
        }
        Ask(Device, NetworkProtocol.StartingHandSelection,
            new StartingHandSelectionMessage
            {
                playerNetId = own.photonID, cardIds = [.. deck.Take(3).Select(card => card.cardId)],
            });

        // Out of turn.
        if (!own.isActivePlayer && Truth.currentPlayer != player)
        {
            Ask(Device, NetworkProtocol.SendKorvuPower, new ActivateKorvuPowerMessage { playerNetId = own.photonID });
            foreach (var card in board)
                Ask(Device, NetworkProtocol.FightPlayer,
                    new FightPlayerMessage { attackingPlayerNetId = own.photonID, cardInstanceId = card.instanceId });
        }

        // Cards that are too dear, blows of those who sleep or have struck, and the power once more.
        if (Truth.currentPlayer == player)
        {
            var mana = player.mana.effectiveValue;
            foreach (var card in hand.FindAll(card => card.definition.manaCost > mana))
                Ask(Device, NetworkProtocol.MoveCard, Move(card, from: 1));
            foreach (var card in board.FindAll(static card => card.HasKeyword(GameEnums.CardPassivesEnum.Sleep)
                || card.attackCount > 1))
                Ask(Device, NetworkProtocol.FightPlayer,
                    new FightPlayerMessage { attackingPlayerNetId = own.photonID, cardInstanceId = card.instanceId });
            if (player.hasUsedPower)
                Ask(Device, NetworkProtocol.SendKorvuPower,
                    new ActivateKorvuPowerMessage { playerNetId = own.photonID });
        }

        // As if one were the referee.
        Tell(NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = other.photonID });
        Tell(NetworkProtocol.EndTurn, new EndTurnMessage { viewID = own.photonID, activePlayer = own.photonID });
        Tell(NetworkProtocol.PlayerAttacked, new PlayerAttackedMessage { attackingPlayerNetId = other.photonID });
        Tell(NetworkProtocol.FailedToDrawCard,
            new FailedToDrawCardMessage { playerNetId = own.photonID, currentFatigueCount = 30 });
        return attempts;

        MoveCardMessage Move(RuntimeCard card, int from) => new()
        {
            playerNetId = own.photonID, cardInstanceId = card.instanceId, originZoneId = from, destinationZoneId = 2,
        };

        void Ask(int sender, byte code, SeralizedMessage? message)
        {
            attempts++;
            foreach (var handler in MasterServerManager.Instance!.handlers.ToArray())
                handler.OnEvent(new EventData(code, message?.SeralizeData(), sender));
        }

        void Tell(byte code, SeralizedMessage message)
        {
            attempts++;
            ((IRealtimeCallbacks)GameNetworkClient.Instance!).OnEvent(new EventData(code,
                message.SeralizeData(), Stranger));
        }
    }
}
