using System.Runtime.ExceptionServices;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>One copy of a simulated match. The referee has a copy, and each player's device has another.</summary>
public class MatchCopy : IMatchEnvironment
{
    readonly CardList cardList;

    public readonly GameState state;

    /// <summary>The devices to which the referee's copy reports draws. Empty for other copies.</summary>
    public List<MatchCopy> Devices { get; } = [];

    /// <summary>The network id of the player at this device. Null for the referee's copy.</summary>
    public readonly int? localPlayerId;

    /// <param name="sides">The network id of each player, and the id of his creature's power.</param>
    public MatchCopy(CardList cardList, int? localPlayerId, int seed, IEnumerable<(int player, int power)> sides)
    {
        this.cardList = cardList;
        this.localPlayerId = localPlayerId;
        state = new GameState(this) { isMasterGameState = localPlayerId == null, deckRandom = new(seed) };

        // The player at this device comes first.
        foreach (var (id, power) in sides.OrderBy(side => side.player != localPlayerId))
        {
            var player = new PlayerInfo(this, new Seat(id, isMine: id == localPlayerId));
            player.SetUp(withSharedZones: false);
            player.korvPower = new RuntimePower(
                power, new() { playfabData = Array.Find(cardList.powers, row => row.korvuPowerID == power)! });
            state.players[id] = player;
        }
        if (localPlayerId is { } playerId)
            (state.currentPlayer, state.currentOpponent) =
                (state.players[playerId], state.GetOppositePlayer(playerId));
    }

    /// <summary>The messages from the referee that this device has not handled yet.</summary>
    public Queue<Action<MatchCopy>> Inbox { get; } = new();

    public MatchTables tables => cardList.tables;

    public EffectSolver solver => state.effectSolver!;

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) => cardList.Get(cardID);

    public void ReportFailure(Exception failure) => ExceptionDispatchInfo.Throw(failure);

    public void OnPlayerDrewCards(PlayerInfo recipient, PlayerInfo player, IReadOnlyList<RuntimeCard> cards)
    {
        if (Devices.Count > 0) ReportDraw(player.photonID, cards, toDrawingPlayer: true);
    }

    public void OnOpponentDrewCards(
        PlayerInfo recipient, PlayerInfo player, int numCards, int attackedCardId, RuntimeCard attackingCard)
    {
        if (Devices.Count > 0) ReportDraw(player.photonID, [attackingCard], toDrawingPlayer: false);
    }

    public void OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) =>
        SendToDevices(device =>
            device.solver.AddReportedDraw(() => device.solver.ApplyFatigue(
                device.state.players[player.photonID], currentFatigueCount)));

    public void HandleAllMessages()
    {
        while (Inbox.TryDequeue(out var message)) message(this);
    }

    /// <summary>Handles the next message, or runs the next delayed action. Returns false if there is neither.</summary>
    public bool RunNext()
    {
        if (!Inbox.TryDequeue(out var message)) return state.clock.RunNext();
        message(this);
        return true;
    }

    /// <param name="toDrawingPlayer">Whether to inform the player who draws the cards, or else his opponent.</param>
    void ReportDraw(int playerId, IReadOnlyList<RuntimeCard> cards, bool toDrawingPlayer)
    {
        var sentCards = cards.Select(WireCard.Of).ToList();
        SendToDevices(device =>
        {
            if ((device.localPlayerId == playerId) == toDrawingPlayer)
                device.solver.AddReportedDraw(() => device.ReceiveDraw(playerId, sentCards));
        });
    }

    void SendToDevices(Action<MatchCopy> message) => Devices.ForEach(device => device.Inbox.Enqueue(message));

    void ReceiveDraw(int playerId, List<WireCard> sentCards)
    {
        var player = state.players[playerId];
        var cards = sentCards.ConvertAll(sentCard => sentCard.Create(this, player));
        foreach (var card in cards)
            player.namedZones[card.markForDeath ? GameZonesEnum.Graveyard : GameZonesEnum.Hand].AddCard(card);
        cards.ForEach(card => solver.FireReportedDrawTriggers(player, card));
    }
}
