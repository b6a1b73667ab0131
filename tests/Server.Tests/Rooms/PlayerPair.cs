/*
 * Brings two connected players into a room of their own and plays a match between them by sending
 * the game's events. The referee creates the room and is therefore its master client, who receives
 * the registrations and sends the messages that drive the match. A RefereeCopy runs the same rules
 * locally, and the messages are made from its state, so each step must change the copy and send
 * its events in the right order. A match needs RegisterAsync, SendGameReadyAsync, ChooseHandAsync
 * for both sides and SendStartGameAsync, in this order, as StartMatchAsync shows.
 */
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Server.Rooms.LobbyFilter;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Two players in a room, who send the same events as the game.</summary>
public sealed class PlayerPair
{
    readonly TestThread thread;
    /// <summary>
    /// Null until RegisterAsync without parameters has run, which makes a new copy for each match.
    /// Members that use the match must not be called earlier.
    /// </summary>
    RefereeCopy refereeCopy = null!;

    PlayerPair(TestThread thread, Side referee, Side opponent) =>
        (this.thread, Referee, Opponent) = (thread, referee, opponent);

    public sealed record Side(TestPlayer Player, Device Device)
    {
        public int ActorNumber => Device.Client.LocalPlayer!.ActorNumber;

        /// <summary>
        /// Each registration creates another object for the player, so the newest one counts. Last
        /// throws if the player has not created any.
        /// </summary>
        public int IdInMatch => Device.Objects.Last(item => item.Owner == ActorNumber).ViewId;

        public Task<EndMatchResultsData> ReportResultAsync(bool victory)
        {
            const int korvuId = 1;
            return Player.ReportResultAsync(korvuId, victory);
        }
    }

    public Side Referee { get; }
    public Side Opponent { get; }

    public Side[] Sides => [Referee, Opponent];

    public Side ActiveSide => Sides.First(side => side.IdInMatch == refereeCopy.Match.CurrentPlayer);

    bool IsMatchOver => refereeCopy.LoserIdInMatch != 0;

    public static async Task<PlayerPair> CreateWithMatchAsync(TestThread thread, Func<string> serverAddress,
        string lobby = Lobbies.Ranked, Func<string>? refereeProxyAddress = null)
    {
        var duel = await CreateInRoomAsync(thread, serverAddress, lobby, refereeProxyAddress);
        await duel.StartMatchAsync();
        return duel;
    }

    public static async Task<PlayerPair> CreateInRoomAsync(TestThread thread, Func<string> serverAddress,
        string lobby = Lobbies.Ranked, Func<string>? refereeProxyAddress = null)
    {
        // The given address is used only by the device. The player's backend calls go to
        // serverAddress, so a proxy affects nothing but the referee's connection to the room.
        async Task<Side> ConnectAsync(Func<string> address)
        {
            var player = await TestPlayer.CreateAsync(new BackendConnection(serverAddress()));
            return new(player, await new Device(thread, address, player).ConnectAsync());
        }
        var (referee, opponent) =
            (await ConnectAsync(refereeProxyAddress ?? serverAddress), await ConnectAsync(serverAddress));
        // No other room has this level, so only these two players meet.
        var uniqueLevel = Random.Shared.Next(100_000_000);
        var properties = new Dictionary<string, object?> { [LevelKey] = uniqueLevel };
        // The level is also a lobby property, because the opponent's filter searches by it.
        // BETWEEN with the same number twice matches exactly this level.
        referee.Device.Client.CreateRoom(new(lobby, new() { Properties = properties, LobbyProperties = [LevelKey] }));
        await referee.Device.WaitForAsync("joined");
        opponent.Device.Client.JoinRandomRoom(new(lobby, $"{LevelKey} BETWEEN {uniqueLevel} AND {uniqueLevel}"));
        await opponent.Device.WaitForAsync("joined");
        await referee.Device.WaitForAsync("2 entered");
        return new PlayerPair(thread, referee, opponent);
    }

    public async Task StartMatchAsync(bool isFirstTurnAnnounced = true)
    {
        await RegisterAsync();
        await SendGameReadyAsync();
        foreach (var side in Sides)
            await ChooseHandAsync(side);
        await SendStartGameAsync();
        await StartTurnAsync(isFirstTurnAnnounced);
    }

    public async Task RegisterAsync()
    {
        // The count is taken before sending and includes earlier matches. After one match it is 2,
        // so the second registration waits for 4.
        var expectedCount = CountRegistrations() + Sides.Length;
        foreach (var side in Sides)
            await RegisterAsync(side, deck: [], powerId: 0, cardBackId: 0);
        await thread.WaitUntilAsync(() => CountRegistrations() == expectedCount);
        refereeCopy = new RefereeCopy(Referee.IdInMatch, Opponent.IdInMatch);

        int CountRegistrations() => Referee.Device.Events.Count(data => data.Code == NetworkProtocol.RegisterPlayer);
    }

    /// <summary>
    /// Sends the public data with the network object, which both players see, and the deck and the
    /// power to the master client alone. A negative powerIdShownToOpponent means that both get the
    /// same power; another value lets a test show a false one. Returns without waiting for the
    /// registration to arrive.
    /// </summary>
    public async Task RegisterAsync(
        Side side, object?[] deck, int powerId, int cardBackId, int korvuId = 0, int powerIdShownToOpponent = -1)
    {
        var objectCount = side.Device.Objects.Count;
        var shownPowerId = powerIdShownToOpponent < 0 ? powerId : powerIdShownToOpponent;
        object?[] publicData = [korvuId, side.Player.Id, shownPowerId, cardBackId];
        side.Device.Client.CreateNetworkObject("Player", [publicData]);
        // IdInMatch reads the player's newest object, so the object must exist before the
        // registration is put together.
        await thread.WaitUntilAsync(() => Sides.All(receiver => receiver.Device.Objects.Count > objectCount));
        const bool isHuman = true;
        object?[] registration = [side.IdInMatch, isHuman, deck, powerId, cardBackId];
        side.Device.Client.SendEvent(NetworkProtocol.RegisterPlayer, registration, ReceiverGroup.MasterClient);
    }

    public async Task SendGameReadyAsync()
    {
        refereeCopy.Match.ChooseFirstPlayer((await RequestFirstSeedsAsync(1))[0]);
        await SendToEachAsync(NetworkProtocol.GameReady, refereeCopy.Match.CreateGameReadyMessage);
    }

    /// <summary>
    /// The copy must know the first player by now, because ChooseHand gives the extra card to the
    /// other one. It deals the hand in the copy and returns the matching message.
    /// </summary>
    public Task ChooseHandAsync(Side side) =>
        SendAsync(side, NetworkProtocol.StartingHandSelection, refereeCopy.ChooseHand(side.IdInMatch), to: Referee);

    async Task SendStartGameAsync()
    {
        var numbers = await RequestFirstSeedsAsync(3);
        // numbers[0] is the number that SendGameReadyAsync has already received and used.
        var (deckSeed, matchSeed) = (numbers[1], numbers[2]);
        refereeCopy.Match.SetUpEffects(matchSeed);
        refereeCopy.Match.Start(deckSeed);
        await SendToEachAsync(NetworkProtocol.StartGame, refereeCopy.Match.CreateStartGameMessage);
    }

    /// <summary>
    /// The damage at the start of a turn can end the match. Then no StartTurn message is sent.
    /// </summary>
    async Task StartTurnAsync(bool isAnnounced)
    {
        refereeCopy.Match.StartTurn();
        if (isAnnounced && !IsMatchOver)
            await SendToEachAsync(NetworkProtocol.StartTurn, refereeCopy.Match.CreateStartTurnMessage);
    }

    public StartTurnMessage CreateStartTurnMessage(Side receiver) =>
        refereeCopy.Match.CreateStartTurnMessage(refereeCopy.Match.State.players[receiver.IdInMatch]);

    public Task SendStopTurnAsync() =>
        SendAsync(ActiveSide, NetworkProtocol.StopTurn, message: null, to: Referee);

    public async Task EndTurnAsync(bool isNextTurnAnnounced = true)
    {
        await SendStopTurnAsync();
        // The messages are made before the copy executes the end of the turn, while CurrentPlayer
        // is still the player whose turn ends.
        await SendToEachAsync(NetworkProtocol.EndTurn, refereeCopy.Match.CreateEndTurnMessage);
        refereeCopy.Match.Execute(new PlayerAction.EndTurn(refereeCopy.Match.CurrentPlayer));
        await StartTurnAsync(isNextTurnAnnounced);
    }

    public async Task<(Side Winner, Side Loser)> PlayToEndAsync()
    {
        // The decks are empty, so the players take damage at the start of each turn.
        while (!IsMatchOver)
            await EndTurnAsync();
        var loser = Sides.First(side => side.IdInMatch == refereeCopy.LoserIdInMatch);
        return (Sides.First(side => side != loser), loser);
    }

    public Task SendEndGameAsync(Side winner) =>
        SendAsync(Referee, NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = winner.IdInMatch });

    /// <summary>
    /// The copy does not learn of the resignation, so PlayToEndAsync would still play on.
    /// </summary>
    public Task ResignAsync(Side side) =>
        SendAsync(side, NetworkProtocol.ServerPlayerResign, new PlayerResignMessage { photonId = side.IdInMatch });

    /// <summary>Repeated calls return the same numbers.</summary>
    public async Task<int[]> RequestFirstSeedsAsync(int count)
    {
        // A request for 3 after a request for 1 waits until the device holds 3 numbers, the first
        // of which is already known.
        Referee.Device.Client.RequestSeeds(count);
        await thread.WaitUntilAsync(() => Referee.Device.Seeds.Length == count);
        return Referee.Device.Seeds;
    }

    async Task SendToEachAsync(byte code, Func<Gameplay.PlayerInfo, SeralizedMessage> createMessage)
    {
        foreach (var side in Sides)
            await SendAsync(Referee, code, createMessage(refereeCopy.Match.State.players[side.IdInMatch]), to: side);
    }

    /// <summary>
    /// Sends an event to the given sides, or to both if none is given, and waits until each has
    /// received exactly one more event with this code. So the next step starts only after this one
    /// has arrived.
    /// </summary>
    async Task SendAsync(Side sender, byte code, SeralizedMessage? message, params Side[] to)
    {
        var receivers = to.Length == 0 ? Sides : to;
        // ToList fixes the counts before the event is sent. A lazy query would count again during
        // the wait and always be one ahead.
        var expectedCounts = receivers.Select(receiver => CountEvents(receiver) + 1).ToList();
        sender.Device.Client.SendEvent(
            code, message?.SeralizeData(), targetActors: [.. receivers.Select(receiver => receiver.ActorNumber)]);
        await thread.WaitUntilAsync(
            () => receivers.Select(CountEvents).SequenceEqual(expectedCounts), $"event {code}");

        int CountEvents(Side receiver) => receiver.Device.Events.Count(data => data.Code == code);
    }
}
