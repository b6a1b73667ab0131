using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Two players in one room, whose devices say what those of a match say. The first is master.</summary>
public sealed class Duel
{
    const byte Register = 1, StartGame = 2, EndGame = 3, StartTurn = 4, StopTurn = 6, Resign = 32;

    readonly TestThread thread;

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

    public static async Task<Duel> StartAsync(TestThread thread, Func<string> address, string lobby = Lobbies.Ranked, Func<string>? mastersLine = null)
    {
        var duel = await MeetAsync(thread, address, lobby, mastersLine);
        await duel.RegisterAsync();
        await duel.DealAsync(duel.Master);
        return duel;
    }

    /// <summary>Both are in the room, and nobody has shown what he brings.</summary>
    public static async Task<Duel> MeetAsync(TestThread thread, Func<string> address, string lobby = Lobbies.Ranked, Func<string>? mastersLine = null)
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

    /// <summary>Both show themselves, and bring no cards.</summary>
    public async Task RegisterAsync()
    {
        var registered = CountRegistered() + Sides.Length;
        foreach (var side in Sides)
            await RegisterAsync(side, [], power: 0, cardBack: 0);
        // A referee begins when he knows both. Whoever deals a turn to somebody who has not shown himself yet is put out.
        await thread.UntilAsync(() => CountRegistered() == registered);
        foreach (var side in Sides)
            await SayAsync(Master, StartGame, [], to: side.Actor);

        int CountRegistered() => Master.Guest.Events.Count(data => data.Code == Register);
    }

    public async Task RegisterAsync(Side side, object?[] deck, int power, int cardBack, int creature = 0, int shownPower = -1)
    {
        var objects = side.Guest.Objects.Count;
        side.Guest.Client.CreateObject("Player", [new object?[] { creature, side.Player.Id, shownPower < 0 ? power : shownPower, cardBack }]);
        await thread.UntilAsync(() => Sides.All(each => each.Guest.Objects.Count > objects));
        side.Guest.Client.Raise(Register, new object?[] { side.ViewId, true, deck, power, cardBack }, ReceiverGroup.MasterClient);
    }

    /// <summary>A turn begins.</summary>
    public async Task DealAsync(Side active)
    {
        foreach (var side in Sides)
            await SayAsync(Master, StartTurn, Turn(side, active), to: side.Actor);
    }

    public object?[] Turn(Side told, Side active) => [told.ViewId, active.ViewId, 1, null, null, 75];

    public async Task EndTurnAsync(Side side) => await SayAsync(side, StopTurn, null, to: Master.Actor);

    public Task EndAsync(Side winner, Side? says = null) => SayAsync(says ?? Master, EndGame, [winner.ViewId]);

    public Task ResignAsync(Side side) => SayAsync(side, Resign, [side.ViewId]);

    async Task SayAsync(Side side, byte code, object?[]? content, params int[] to)
    {
        var hearers = Sides.Where(hearer => to.Length == 0 || to.Contains(hearer.Actor)).ToList();
        var heard = hearers.ConvertAll(hearer => hearer.Guest.Events.Count(data => data.Code == code) + 1);
        side.Guest.Client.Raise(code, content, ReceiverGroup.All, to);
        await thread.UntilAsync(() => hearers.Select(hearer => hearer.Guest.Events.Count(data => data.Code == code)).SequenceEqual(heard));
    }
}
