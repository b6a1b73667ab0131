using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// A match between two test clients, which send the same events as the game. The master client is the referee.
/// </summary>
public sealed class Duel
{
    readonly TestThread thread;
    HonestReferee referee = null!;

    Duel(TestThread thread, Side master, Side other) => (this.thread, Master, Other) = (thread, master, other);

    public sealed record Side(TestPlayer Player, Guest Guest)
    {
        public int ActorNumber => Guest.Client.LocalPlayer!.ActorNumber;

        public int ViewId => Guest.Objects.Last(item => item.Owner == ActorNumber).ViewId;

        public Task<EndMatchResultsData> ReportAsync(bool victory) => Player.ReportMatchAsync(creature: 1, victory);
    }

    public Side Master { get; }
    public Side Other { get; }

    public Side[] Sides => [Master, Other];

    /// <summary>The player whose turn it is.</summary>
    public Side Active => Sides.First(side => side.ViewId == referee.Match.CurrentPlayer);

    /// <summary>Creates two players and starts a match between them, up to the first turn.</summary>
    public static async Task<Duel> StartAsync(TestThread thread, Func<string> serverAddress,
        string lobby = Lobbies.Ranked, Func<string>? masterAddress = null)
    {
        var duel = await CreateAsync(thread, serverAddress, lobby, masterAddress);
        await duel.StartAsync();
        return duel;
    }

    /// <summary>Creates two players in one room. Their decks are not registered yet.</summary>
    public static async Task<Duel> CreateAsync(TestThread thread, Func<string> serverAddress,
        string lobby = Lobbies.Ranked, Func<string>? masterAddress = null)
    {
        async Task<Side> ConnectAsync(Func<string> address)
        {
            var player = await TestPlayer.CreateAsync(new(serverAddress()));
            return new(player, await new Guest(thread, address, player).ConnectAsync());
        }
        var (master, other) = (await ConnectAsync(masterAddress ?? serverAddress), await ConnectAsync(serverAddress));
        // No other player has this level, so the search brings these two together.
        var level = Random.Shared.Next(100_000_000);
        var properties = new Dictionary<string, object?> { ["C1"] = level };
        master.Guest.Client.CreateRoom(new(lobby, new() { Properties = properties, LobbyProperties = ["C1"] }));
        await master.Guest.WaitForAsync("joined");
        other.Guest.Client.JoinRandomRoom(new(lobby, $"C1 BETWEEN {level} AND {level}"));
        await other.Guest.WaitForAsync("joined");
        await master.Guest.WaitForAsync("2 entered");
        return new Duel(thread, master, other);
    }

    public async Task StartAsync()
    {
        await RegisterAsync();
        await SendGameReadyAsync();
        await ChooseHandsAsync();
        await StartGameAsync();
        await StartTurnAsync();
    }

    /// <summary>Registers both players without cards.</summary>
    public async Task RegisterAsync()
    {
        var registered = CountRegistered() + Sides.Length;
        foreach (var side in Sides)
            await RegisterAsync(side, [], power: 0, cardBack: 0);
        await thread.WaitUntilAsync(() => CountRegistered() == registered);
        referee = new HonestReferee(Master.ViewId, Other.ViewId);

        int CountRegistered() => Master.Guest.Events.Count(data => data.Code == NetworkProtocol.RegisterPlayer);
    }

    /// <param name="shownPower">The power that the opponent sees. The real one by default.</param>
    public async Task RegisterAsync(
        Side side, object?[] deck, int power, int cardBack, int creature = 0, int shownPower = -1)
    {
        var objects = side.Guest.Objects.Count;
        object?[] shown = [creature, side.Player.Id, shownPower < 0 ? power : shownPower, cardBack];
        side.Guest.Client.CreateObject("Player", [shown]);
        await thread.WaitUntilAsync(() => Sides.All(each => each.Guest.Objects.Count > objects));
        object?[] registration = [side.ViewId, true, deck, power, cardBack];
        side.Guest.Client.Raise(NetworkProtocol.RegisterPlayer, registration, ReceiverGroup.MasterClient);
    }

    /// <summary>Tells both players who begins.</summary>
    public async Task SendGameReadyAsync()
    {
        referee.Match.ChooseFirstPlayer((await DrawRandomNumbersAsync(1))[0]);
        await SendToEachAsync(NetworkProtocol.GameReady, referee.Match.CreateGameReady);
    }

    public async Task ChooseHandsAsync()
    {
        foreach (var side in Sides)
            await ChooseHandAsync(side);
    }

    public Task ChooseHandAsync(Side side) =>
        SendAsync(side, NetworkProtocol.StartingHandSelection, referee.ChooseHand(side.ViewId), to: Master);

    public async Task StartGameAsync()
    {
        var numbers = await DrawRandomNumbersAsync(3);
        referee.Match.SetUp(numbers[2]);
        referee.Match.Start(numbers[1]);
        await SendToEachAsync(NetworkProtocol.StartGame, referee.Match.CreateStartGame);
    }

    /// <param name="isSent">Whether the referee sends the start of the turn to the players.</param>
    public async Task StartTurnAsync(bool isSent = true)
    {
        referee.Match.StartTurn();
        if (isSent && referee.DefeatedPlayer == 0)
            await SendToEachAsync(NetworkProtocol.StartTurn, referee.Match.CreateStartTurn);
    }

    /// <summary>Creates the message about the current turn that a correct referee sends to this player.</summary>
    public StartTurnMessage CreateStartTurn(Side side) =>
        referee.Match.CreateStartTurn(referee.Match.State.players[side.ViewId]);

    public Task RequestEndOfTurnAsync() => SendAsync(Active, NetworkProtocol.StopTurn, null, to: Master);

    /// <summary>Ends the turn and starts the next one.</summary>
    public async Task EndTurnAsync(bool isNextTurnSent = true)
    {
        await RequestEndOfTurnAsync();
        await SendToEachAsync(NetworkProtocol.EndTurn, referee.Match.CreateEndTurn);
        referee.Match.Execute(new MatchAction.EndTurn(referee.Match.CurrentPlayer));
        await StartTurnAsync(isNextTurnSent);
    }

    /// <summary>Ends turn after turn until a player is defeated.</summary>
    public async Task<(Side Winner, Side Loser)> PlayToEndAsync()
    {
        while (referee.DefeatedPlayer == 0)
            await EndTurnAsync();
        var loser = Sides.First(side => side.ViewId == referee.DefeatedPlayer);
        return (Sides.First(side => side != loser), loser);
    }

    public Task SendEndGameAsync(Side winner) =>
        SendAsync(Master, NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = winner.ViewId });

    public Task ResignAsync(Side side) =>
        SendAsync(side, NetworkProtocol.ServerPlayerResign, new PlayerResignMessage { photonId = side.ViewId });

    public async Task<int[]> DrawRandomNumbersAsync(int count)
    {
        Master.Guest.Client.DrawRandomNumbers(count);
        await thread.WaitUntilAsync(() => Master.Guest.RandomNumbers.Length == count);
        return Master.Guest.RandomNumbers;
    }

    async Task SendToEachAsync(byte code, Func<Gameplay.PlayerInfo, SeralizedMessage> message)
    {
        foreach (var side in Sides)
            await SendAsync(Master, code, message(referee.Match.State.players[side.ViewId]), to: side);
    }

    async Task SendAsync(Side side, byte code, SeralizedMessage? message, params Side[] to)
    {
        var receivers = to.Length == 0 ? Sides : to;
        var before = receivers.Select(Count).ToList();
        side.Guest.Client.Raise(
            code, message?.SeralizeData(), ReceiverGroup.All, [.. to.Select(receiver => receiver.ActorNumber)]);
        await thread.WaitUntilAsync(() => receivers.Select(Count)
            .SequenceEqual(before.Select(static count => count + 1)),
            $"event {code}");

        int Count(Side receiver) => receiver.Guest.Events.Count(data => data.Code == code);
    }
}
