using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// A match between two test clients, which send the same events as the game. One of them is also the referee.
/// </summary>
public sealed class Duel
{
    readonly TestThread thread;
    RefereeCopy refereeCopy = null!;

    Duel(TestThread thread, Side referee, Side opponent) =>
        (this.thread, Referee, Opponent) = (thread, referee, opponent);

    /// <summary>A player and his client.</summary>
    public sealed record Side(TestPlayer Player, Guest Guest)
    {
        public int ActorNumber => Guest.Client.LocalPlayer!.ActorNumber;

        public int ViewId => Guest.Objects.Last(item => item.Owner == ActorNumber).ViewId;

        public Task<EndMatchResultsData> ReportAsync(bool victory) => Player.ReportMatchAsync(creature: 1, victory);
    }

    public Side Referee { get; }
    public Side Opponent { get; }

    public Side[] Sides => [Referee, Opponent];

    /// <summary>The player whose turn it is.</summary>
    public Side ActivePlayer => Sides.First(side => side.ViewId == refereeCopy.Match.CurrentPlayer);

    /// <summary>Creates two players and starts a match between them, up to the first turn.</summary>
    public static async Task<Duel> StartAsync(TestThread thread, Func<string> serverAddress,
        string lobby = Lobbies.Ranked, Func<string>? refereeAddress = null)
    {
        var duel = await CreateAsync(thread, serverAddress, lobby, refereeAddress);
        await duel.StartAsync();
        return duel;
    }

    /// <summary>Creates two players in one room. Their decks are not registered yet.</summary>
    public static async Task<Duel> CreateAsync(TestThread thread, Func<string> serverAddress,
        string lobby = Lobbies.Ranked, Func<string>? refereeAddress = null)
    {
        async Task<Side> ConnectAsync(Func<string> address)
        {
            var player = await TestPlayer.CreateAsync(new(serverAddress()));
            return new(player, await new Guest(thread, address, player).ConnectAsync());
        }
        var (referee, opponent) =
            (await ConnectAsync(refereeAddress ?? serverAddress), await ConnectAsync(serverAddress));
        // The opponent searches for a room by its level. No other room has this level.
        var level = Random.Shared.Next(100_000_000);
        var properties = new Dictionary<string, object?> { ["C1"] = level };
        referee.Guest.Client.CreateRoom(new(lobby, new() { Properties = properties, LobbyProperties = ["C1"] }));
        await referee.Guest.WaitForAsync("joined");
        opponent.Guest.Client.JoinRandomRoom(new(lobby, $"C1 BETWEEN {level} AND {level}"));
        await opponent.Guest.WaitForAsync("joined");
        await referee.Guest.WaitForAsync("2 entered");
        return new Duel(thread, referee, opponent);
    }

    public async Task StartAsync()
    {
        await RegisterAsync();
        await SendGameReadyAsync();
        await ChooseHandsAsync();
        await SendStartGameAsync();
        await StartTurnAsync();
    }

    /// <summary>Registers both players with empty decks.</summary>
    public async Task RegisterAsync()
    {
        var expectedCount = CountRegistrations() + Sides.Length;
        foreach (var side in Sides)
            await RegisterAsync(side, [], power: 0, cardBack: 0);
        await thread.WaitUntilAsync(() => CountRegistrations() == expectedCount);
        refereeCopy = new RefereeCopy(Referee.ViewId, Opponent.ViewId);

        int CountRegistrations() => Referee.Guest.Events.Count(data => data.Code == NetworkProtocol.RegisterPlayer);
    }

    /// <param name="shownPower">The power that the opponent sees, by default the same as the real one.</param>
    public async Task RegisterAsync(
        Side side, object?[] deck, int power, int cardBack, int creature = 0, int shownPower = -1)
    {
        var objectCount = side.Guest.Objects.Count;
        object?[] publicData = [creature, side.Player.Id, shownPower < 0 ? power : shownPower, cardBack];
        side.Guest.Client.CreateObject("Player", [publicData]);
        await thread.WaitUntilAsync(() => Sides.All(member => member.Guest.Objects.Count > objectCount));
        object?[] registration = [side.ViewId, true, deck, power, cardBack];
        side.Guest.Client.SendEvent(NetworkProtocol.RegisterPlayer, registration, ReceiverGroup.MasterClient);
    }

    /// <summary>Tells both players who begins.</summary>
    public async Task SendGameReadyAsync()
    {
        refereeCopy.Match.ChooseFirstPlayer((await DrawRandomNumbersAsync(1))[0]);
        await SendToEachAsync(NetworkProtocol.GameReady, refereeCopy.Match.CreateGameReady);
    }

    public async Task ChooseHandsAsync()
    {
        foreach (var side in Sides)
            await ChooseHandAsync(side);
    }

    public Task ChooseHandAsync(Side side) =>
        SendAsync(side, NetworkProtocol.StartingHandSelection, refereeCopy.ChooseHand(side.ViewId), to: Referee);

    public async Task SendStartGameAsync()
    {
        var numbers = await DrawRandomNumbersAsync(3);
        refereeCopy.Match.SetUp(numbers[2]);
        refereeCopy.Match.Start(numbers[1]);
        await SendToEachAsync(NetworkProtocol.StartGame, refereeCopy.Match.CreateStartGame);
    }

    /// <param name="isSent">Whether the referee sends the start of the turn to the players.</param>
    public async Task StartTurnAsync(bool isSent = true)
    {
        refereeCopy.Match.StartTurn();
        if (isSent && refereeCopy.DefeatedPlayerId == 0)
            await SendToEachAsync(NetworkProtocol.StartTurn, refereeCopy.Match.CreateStartTurn);
    }

    /// <summary>Creates the message that announces the current turn to this player.</summary>
    public StartTurnMessage CreateStartTurn(Side side) =>
        refereeCopy.Match.CreateStartTurn(refereeCopy.Match.State.players[side.ViewId]);

    public Task RequestEndOfTurnAsync() => SendAsync(ActivePlayer, NetworkProtocol.StopTurn, null, to: Referee);

    /// <summary>Ends the turn and starts the next one.</summary>
    public async Task EndTurnAsync(bool isNextTurnSent = true)
    {
        await RequestEndOfTurnAsync();
        await SendToEachAsync(NetworkProtocol.EndTurn, refereeCopy.Match.CreateEndTurn);
        refereeCopy.Match.Execute(new MatchAction.EndTurn(refereeCopy.Match.CurrentPlayer));
        await StartTurnAsync(isNextTurnSent);
    }

    /// <summary>Ends turn after turn until a player is defeated.</summary>
    public async Task<(Side Winner, Side Loser)> PlayToEndAsync()
    {
        while (refereeCopy.DefeatedPlayerId == 0)
            await EndTurnAsync();
        var loser = Sides.First(side => side.ViewId == refereeCopy.DefeatedPlayerId);
        return (Sides.First(side => side != loser), loser);
    }

    public Task SendEndGameAsync(Side winner) =>
        SendAsync(Referee, NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = winner.ViewId });

    public Task ResignAsync(Side side) =>
        SendAsync(side, NetworkProtocol.ServerPlayerResign, new PlayerResignMessage { photonId = side.ViewId });

    /// <summary>Returns the first random numbers of the match. They are the same each time.</summary>
    public async Task<int[]> DrawRandomNumbersAsync(int count)
    {
        Referee.Guest.Client.DrawRandomNumbers(count);
        await thread.WaitUntilAsync(() => Referee.Guest.RandomNumbers.Length == count);
        return Referee.Guest.RandomNumbers;
    }

    async Task SendToEachAsync(byte code, Func<Gameplay.PlayerInfo, SeralizedMessage> createMessage)
    {
        foreach (var side in Sides)
            await SendAsync(Referee, code, createMessage(refereeCopy.Match.State.players[side.ViewId]), to: side);
    }

    /// <summary>Sends an event, by default to both players, and waits until it arrives.</summary>
    async Task SendAsync(Side sender, byte code, SeralizedMessage? message, params Side[] to)
    {
        var receivers = to.Length == 0 ? Sides : to;
        var countsBefore = receivers.Select(Count).ToList();
        sender.Guest.Client.SendEvent(
            code, message?.SeralizeData(), ReceiverGroup.All, [.. to.Select(receiver => receiver.ActorNumber)]);
        await thread.WaitUntilAsync(() => receivers.Select(Count)
            .SequenceEqual(countsBefore.Select(static count => count + 1)),
            $"event {code}");

        int Count(Side receiver) => receiver.Guest.Events.Count(data => data.Code == code);
    }
}
