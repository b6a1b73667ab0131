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

    /// <param name="localPlayerId">Null for the referee's copy.</param>
    public MatchCopy(CardList cardList, int? localPlayerId, int seed, IEnumerable<(int playerId, int powerId)> sides)
    {
        this.cardList = cardList;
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

    public void OnCardDrawn(PlayerInfo player, PlayerInfo opponent, RuntimeCard card, RuntimeCard? targetOfDrawnCard)
    {
        if (Devices.Count == 0) return;
        var sentCard = SentCard.Of(card);
        SendToDevices(device => device.solver.AddReportedDraw(() => device.ReceiveDraw(player.photonID, sentCard)));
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

    void SendToDevices(Action<MatchCopy> message) => Devices.ForEach(device => device.Inbox.Enqueue(message));

    void ReceiveDraw(int drawingPlayerId, SentCard sentCard)
    {
        var player = state.players[drawingPlayerId];
        var card = sentCard.ToRuntimeCard(this, player);
        player.namedZones[card.markForDeath ? GameZonesEnum.Graveyard : GameZonesEnum.Hand].AddCard(card);
        solver.FireDrawTriggers(player, card);
    }
}
