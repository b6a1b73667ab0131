using System.Runtime.ExceptionServices;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>A copy of a simulated match. It belongs to the referee or to the device of a player.</summary>
public class MatchCopy : IMatchEnvironment
{
    readonly CardList pool;

    public readonly GameState state;

    /// <summary>The devices to which the referee reports draws. Empty for the copy of a device.</summary>
    public List<MatchCopy> Devices { get; } = [];

    /// <summary>The player at this device. Null for the referee.</summary>
    public readonly int? viewer;

    /// <param name="powers">The players' network ids, each with the power of his creature.</param>
    public MatchCopy(CardList pool, int? viewer, int seed, IEnumerable<(int player, int power)> powers)
    {
        this.pool = pool;
        this.viewer = viewer;
        state = new GameState(this) { isMasterGameState = viewer == null, deckOrder = new(seed) };

        // On a device, its own player comes first.
        foreach (var (id, power) in powers.OrderBy(entry => entry.player != viewer))
        {
            var player = new PlayerInfo(this, new Seat(id, isMine: id == viewer));
            player.SetUp(withSharedZones: false);
            player.korvPower = new RuntimePower(
                power, new() { playfabData = Array.Find(pool.powers, row => row.korvuPowerID == power)! });
            state.players[id] = player;
        }
        if (viewer is { } own)
            (state.currentPlayer, state.currentOpponent) = (state.players[own], state.GetOppositePlayer(own));
    }

    /// <summary>The messages from the referee that this device has not handled yet.</summary>
    public Queue<Action<MatchCopy>> Inbox { get; } = new();

    public MatchTables tables => pool.tables;

    public EffectSolver solver => state.effectSolver!;

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) => pool.Get(cardID);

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
        SendToDevices(copy =>
            copy.solver.AddReportedDraw(() => copy.solver.FailToDraw(
                copy.state.players[player.photonID], currentFatigueCount)));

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

    void ReportDraw(int player, IReadOnlyList<RuntimeCard> cards, bool toDrawingPlayer)
    {
        var wire = cards.Select(WireCard.Of).ToList();
        SendToDevices(copy =>
        {
            if (copy.viewer == player == toDrawingPlayer)
                copy.solver.AddReportedDraw(() => copy.ReceiveDraw(player, wire));
        });
    }

    void SendToDevices(Action<MatchCopy> message) => Devices.ForEach(device => device.Inbox.Enqueue(message));

    void ReceiveDraw(int playerId, List<WireCard> drawn)
    {
        var player = state.players[playerId];
        var cards = drawn.ConvertAll(wire => wire.Create(this, player));
        foreach (var card in cards)
            player.namedZones[card.markForDeath ? GameZonesEnum.Graveyard : GameZonesEnum.Hand].AddCard(card);
        cards.ForEach(card => solver.ResolveDraw(player, card));
    }
}
