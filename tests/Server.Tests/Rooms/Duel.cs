using Korvu.Realtime;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Two players in one room, whose devices say what those of a match say. The first is master.</summary>
public sealed class Duel
{
    const byte StartGame = 2, EndGame = 3, StartTurn = 4, Resign = 32;

    readonly TestThread thread;

    Duel(TestThread thread, Side master, Side other) => (this.thread, Master, Other) = (thread, master, other);

    public sealed record Side(TestPlayer Player, Guest Guest)
    {
        public int ViewId => Guest.Objects.Single(item => item.Owner == Guest.Client.LocalPlayer!.ActorNumber).ViewId;

        public Task<EndMatchResultsData> ReportAsync(bool victory) => Player.ReportAsync(creature: 1, victory);
    }

    public Side Master { get; }
    public Side Other { get; }

    public Side[] Sides => [Master, Other];

    public static async Task<Duel> StartAsync(TestThread thread, Func<string> address, string lobby = Lobbies.Ranked, Func<string>? mastersLine = null)
    {
        async Task<Side> ArriveAsync(Func<string> line)
        {
            var player = await TestPlayer.CreateAsync(new(address()));
            return new(player, await new Guest(thread, line, player).ConnectAsync());
        }
        var (master, other) = (await ArriveAsync(mastersLine ?? address), await ArriveAsync(address));
        var name = Guid.NewGuid().ToString();
        master.Guest.Client.CreateRoom(new(lobby, new() { IsVisible = false }, name));
        await master.Guest.HearsAsync("joined");
        other.Guest.Client.JoinRoom(name);
        await other.Guest.HearsAsync("joined");
        await master.Guest.HearsAsync("2 entered");

        master.Guest.Client.CreateObject("Player", []);
        other.Guest.Client.CreateObject("Player", []);
        var duel = new Duel(thread, master, other);
        await thread.UntilAsync(() => master.Guest.Objects.Count == 2 && other.Guest.Objects.Count == 2);
        await duel.SayAsync(master, StartGame, [], to: 1);
        await duel.SayAsync(master, StartGame, [], to: 2);
        return duel;
    }

    /// <summary>A turn begins, and the other player has this much of his 20 life left.</summary>
    public Task TurnAsync(int othersLife) => SayAsync(Master, StartTurn,
        [Other.ViewId, Master.ViewId, 1, new object?[] { Other.ViewId, 0, 0, new object?[] { new object?[] { 0, othersLife, 20, 0, 20, false, Array.Empty<object?>() } } }, null, 75], to: 2);

    public Task EndAsync(Side winner, Side? says = null) => SayAsync(says ?? Master, EndGame, [winner.ViewId]);

    public Task ResignAsync(Side side) => SayAsync(side, Resign, [side.ViewId]);

    async Task SayAsync(Side side, byte code, object?[] content, params int[] to)
    {
        var hearers = Sides.Where(hearer => to.Length == 0 || to.Contains(hearer.Guest.Client.LocalPlayer!.ActorNumber)).ToList();
        var heard = hearers.ConvertAll(hearer => hearer.Guest.Events.Count + 1);
        side.Guest.Client.Raise(code, content, ReceiverGroup.All, to);
        await thread.UntilAsync(() => hearers.Select(hearer => hearer.Guest.Events.Count).SequenceEqual(heard));
    }
}
