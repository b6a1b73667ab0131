using System.Runtime.ExceptionServices;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>The copy of a simulated match on a player's device or at the referee.</summary>
public class MatchCopy : IMatchEnvironment
{
    readonly CardList cardList;

    public readonly GameState state;

    /// <summary>The devices that the referee informs. Empty on a device.</summary>
    public List<MatchCopy> Devices { get; } = [];

    /// <summary>Null for the referee's copy.</summary>
    public readonly int? localPlayerId;

    public MatchCopy(CardList cardList, int? localPlayerId, int seed, IEnumerable<(int playerId, int powerId)> sides)
    {
        this.cardList = cardList;
        this.localPlayerId = localPlayerId;
        state = new GameState(this) { isMasterGameState = localPlayerId == null, deckRandom = new(seed) };

        // The player at this device comes first.
        foreach (var (playerId, powerId) in sides.OrderBy(side => side.playerId != localPlayerId))
        {
            var player = new PlayerInfo(this, new StubPlayer(playerId, belongsToThisDevice: playerId == localPlayerId));
            player.SetUp(alsoAddSharedZones: false);
            player.korvPower = new RuntimePower(
                powerId, new() { playfabData = Array.Find(cardList.powers, power => power.korvuPowerID == powerId)! });
            state.players[playerId] = player;
        }
        if (localPlayerId is { } ownPlayerId)
            (state.currentPlayer, state.currentOpponent) =
                (state.players[ownPlayerId], state.GetOppositePlayer(ownPlayerId));
    }

    public Queue<Action<MatchCopy>> Inbox { get; } = new();

    public MatchTables tables => cardList.tables;

    public EffectSolver solver => state.effectSolver!;

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) => cardList.Get(cardID);

    public void ReportFailure(Exception failure) => ExceptionDispatchInfo.Throw(failure);

    public void OnPlayerDrewCards(PlayerInfo notifiedPlayer, PlayerInfo player, IReadOnlyList<RuntimeCard> cards)
    {
        if (Devices.Count > 0) ReportDraw(player.photonID, cards, notifiedPlayer.photonID);
    }

    public void OnOpponentDrewCards(
        PlayerInfo notifiedPlayer, PlayerInfo player, int numCards, int attackedCardId, RuntimeCard attackingCard)
    {
        if (Devices.Count > 0) ReportDraw(player.photonID, [attackingCard], notifiedPlayer.photonID);
    }

    public void OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) =>
        SendToDevices(device =>
            device.solver.AddReportedDraw(() => device.solver.ApplyFatigue(
                device.state.players[player.photonID], currentFatigueCount)));

    public void HandleAllMessages()
    {
        while (Inbox.TryDequeue(out var message)) message(this);
    }

    public bool RunNext()
    {
        if (!Inbox.TryDequeue(out var message)) return state.clock.RunNext();
        message(this);
        return true;
    }

    void ReportDraw(int drawingPlayerId, IReadOnlyList<RuntimeCard> cards, int notifiedPlayerId)
    {
        var sentCards = cards.Select(SentCard.Of).ToList();
        SendToDevices(device =>
        {
            if (device.localPlayerId == notifiedPlayerId)
                device.solver.AddReportedDraw(() => device.ReceiveDraw(drawingPlayerId, sentCards));
        });
    }

    void SendToDevices(Action<MatchCopy> message) => Devices.ForEach(device => device.Inbox.Enqueue(message));

    void ReceiveDraw(int drawingPlayerId, List<SentCard> sentCards)
    {
        var player = state.players[drawingPlayerId];
        var cards = sentCards.ConvertAll(sentCard => sentCard.ToRuntimeCard(this, player));
        foreach (var card in cards)
            player.namedZones[card.markForDeath ? GameZonesEnum.Graveyard : GameZonesEnum.Hand].AddCard(card);
        cards.ForEach(card => solver.FireDrawTriggers(player, card));
    }
}
