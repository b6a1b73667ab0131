using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// Two players in one room, whose devices send the events of a match. The first is master client and referee.
/// </summary>
public sealed class Duel
{
    readonly TestThread thread;
    HonestReferee referee = null!;

    Duel(TestThread thread, Side master, Side other) => (this.thread, Master, Other) = (thread, master, other);

    public sealed record Side(TestPlayer Player, Guest Guest)
    {
        public int Actor => Guest.Client.LocalPlayer!.ActorNumber;

        public int ViewId => Guest.Objects.Last(item => item.Owner == Actor).ViewId;

        public Task<EndMatchResultsData> ReportAsync(bool victory) => Player.ReportAsync(creature: 1, victory);
    }

    public Side Master { get; }
    public Side Other { get; }

    public Side[] Sides => [Master, Other];

    /// <summary>Whose turn it is.</summary>
    public Side Active => Sides.First(side => side.ViewId == referee.Match.CurrentPlayer);

    public Side Passive => Sides.First(side => side != Active);

    /// <summary>Two players whose first turn has begun.</summary>
    public static async Task<Duel> StartAsync(TestThread thread, Func<string> address,
        string lobby = Lobbies.Ranked, Func<string>? mastersLine = null)
    {
        var duel = await MeetAsync(thread, address, lobby, mastersLine);
        await duel.StartAsync();
        return duel;
    }

    /// <summary>Both are in the room, and nobody has shown what he brings.</summary>
    public static async Task<Duel> MeetAsync(TestThread thread, Func<string> address,
        string lobby = Lobbies.Ranked, Func<string>? mastersLine = null)
    {
        async Task<Side> ArriveAsync(Func<string> line)
        {
            var player = await TestPlayer.CreateAsync(new(address()));
            return new(player, await new Guest(thread, line, player).ConnectAsync());
        }
        var (master, other) = (await ArriveAsync(mastersLine ?? address), await ArriveAsync(address));
        // Nobody else has this level, so they find each other.
        var level = Random.Shared.Next(100_000_000);
        var properties = new Dictionary<string, object?> { ["C1"] = level };
        master.Guest.Client.CreateRoom(new(lobby, new() { Properties = properties, LobbyProperties = ["C1"] }));
        await master.Guest.HearsAsync("joined");
        other.Guest.Client.JoinRandomRoom(new(lobby, $"C1 BETWEEN {level} AND {level}"));
        await other.Guest.HearsAsync("joined");
        await master.Guest.HearsAsync("2 entered");
        return new Duel(thread, master, other);
    }

    public async Task StartAsync()
    {
        await RegisterAsync();
        await GetReadyAsync();
        await ChooseHandsAsync();
        await StartGameAsync();
        await StartTurnAsync();
    }

    /// <summary>Both show themselves, and bring no cards.</summary>
    public async Task RegisterAsync()
    {
        var registered = CountRegistered() + Sides.Length;
        foreach (var side in Sides)
            await RegisterAsync(side, [], power: 0, cardBack: 0);
        await thread.UntilAsync(() => CountRegistered() == registered);
        referee = new HonestReferee(Master.ViewId, Other.ViewId);

        int CountRegistered() => Master.Guest.Events.Count(data => data.Code == NetworkProtocol.RegisterPlayer);
    }

    public async Task RegisterAsync(
        Side side, object?[] deck, int power, int cardBack, int creature = 0, int shownPower = -1)
    {
        var objects = side.Guest.Objects.Count;
        object?[] shown = [creature, side.Player.Id, shownPower < 0 ? power : shownPower, cardBack];
        side.Guest.Client.CreateObject("Player", [shown]);
        await thread.UntilAsync(() => Sides.All(each => each.Guest.Objects.Count > objects));
        object?[] registration = [side.ViewId, true, deck, power, cardBack];
        side.Guest.Client.Raise(NetworkProtocol.RegisterPlayer, registration, ReceiverGroup.MasterClient);
    }

    /// <summary>Both learn who begins.</summary>
    public async Task GetReadyAsync()
    {
        referee.Match.ChooseFirstPlayer((await DrawLotsAsync(1))[0]);
        await TellAsync(NetworkProtocol.GameReady, referee.Match.CreateGameReady);
    }

    public async Task ChooseHandsAsync()
    {
        foreach (var side in Sides)
            await ChooseHandAsync(side);
    }

    public Task ChooseHandAsync(Side side) =>
        SayAsync(side, NetworkProtocol.StartingHandSelection, referee.ChooseHand(side.ViewId), to: Master);

    public async Task StartGameAsync()
    {
        var numbers = await DrawLotsAsync(3);
        referee.Match.SetUp(numbers[2]);
        referee.Match.Start(numbers[1]);
        await TellAsync(NetworkProtocol.StartGame, referee.Match.CreateStartGame);
    }

    /// <param name="isTold">Whether the referee tells anybody.</param>
    public async Task StartTurnAsync(bool isTold = true)
    {
        referee.Match.StartTurn();
        if (isTold && referee.Fallen == 0)
            await TellAsync(NetworkProtocol.StartTurn, referee.Match.CreateStartTurn);
    }

    /// <summary>What the referee has to tell this player of the present turn.</summary>
    public StartTurnMessage Turn(Side side) => referee.Match.CreateStartTurn(referee.Match.State.players[side.ViewId]);

    /// <summary>Whoever has the turn wants to end it.</summary>
    public Task StopTurnAsync() => SayAsync(Active, NetworkProtocol.StopTurn, null, to: Master);

    /// <summary>A turn ends, and the next one begins unless somebody falls.</summary>
    public async Task EndTurnAsync(bool isNextTold = true)
    {
        await StopTurnAsync();
        await TellAsync(NetworkProtocol.EndTurn, referee.Match.CreateEndTurn);
        referee.Match.Execute(new MatchAction.EndTurn(referee.Match.CurrentPlayer));
        await StartTurnAsync(isNextTold);
    }

    /// <summary>Nobody can do anything but end his turn, until one falls.</summary>
    /// <returns>Whoever has won, and the loser.</returns>
    public async Task<(Side Winner, Side Loser)> PlayAsync()
    {
        while (referee.Fallen == 0)
            await EndTurnAsync();
        var loser = Sides.First(side => side.ViewId == referee.Fallen);
        return (Sides.First(side => side != loser), loser);
    }

    public Task EndAsync(Side winner) =>
        SayAsync(Master, NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = winner.ViewId });

    public Task ResignAsync(Side side) =>
        SayAsync(side, NetworkProtocol.ServerPlayerResign, new PlayerResignMessage { photonId = side.ViewId });

    public async Task<int[]> DrawLotsAsync(int count)
    {
        Master.Guest.Client.DrawRandomNumbers(count);
        await thread.UntilAsync(() => Master.Guest.RandomNumbers.Length == count);
        return Master.Guest.RandomNumbers;
    }

    async Task TellAsync(byte code, Func<Gameplay.PlayerInfo, SeralizedMessage> message)
    {
        foreach (var side in Sides)
            await SayAsync(Master, code, message(referee.Match.State.players[side.ViewId]), to: side);
    }

    async Task SayAsync(Side side, byte code, SeralizedMessage? message, params Side[] to)
    {
        var hearers = to.Length == 0 ? Sides : to;
        var before = hearers.Select(Count).ToList();
        side.Guest.Client.Raise(
            code, message?.SeralizeData(), ReceiverGroup.All, [.. to.Select(hearer => hearer.Actor)]);
        await thread.UntilAsync(() => hearers.Select(Count).SequenceEqual(before.Select(static count => count + 1)),
            $"event {code}");

        int Count(Side hearer) => hearer.Guest.Events.Count(data => data.Code == code);
    }
}
