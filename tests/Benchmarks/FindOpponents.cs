using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>How long a thousand players need to find each other who all start to look at once.</summary>
public sealed class FindOpponents : IBenchmark
{
    const int Players = 1000;

    public string Run()
    {
        using var server = ServerProgram.StartAsync().GetAwaiter().GetResult();
        var result = "";
        TestThread.Run(async thread => result = await RunAsync(thread, server));
        return result;
    }

    static async Task<string> RunAsync(TestThread thread, ServerProgram server)
    {
        var clients = await RoomCrowd.ConnectAsync(thread, server, Players);
        var options = new RoomOptions { Properties = new Dictionary<string, object?> { ["C1"] = 1, ["C0"] = 0 }, LobbyProperties = ["C1", "C0"] };
        var times = new List<double>();
        var clock = Stopwatch.StartNew();
        foreach (var client in clients)
            client.AddCallbacks(new Seeker(client, options, () => times.Add(clock.Elapsed.TotalMilliseconds)));
        // The first time only warms the server up.
        await SearchAsync();
        foreach (var client in clients)
            client.LeaveRoom();
        await thread.UntilAsync(() => clients.All(client => client.State == ClientState.ConnectedToMaster));
        var work = server.ProcessorTime;
        await SearchAsync();
        work = server.ProcessorTime - work;
        return $"{Players:N0} players, half of them after {times[Players / 2]:N0} ms and all after {times[^1]:N0} ms, {work.TotalMilliseconds / Players:F2} ms of a core for each";

        async Task SearchAsync()
        {
            times.Clear();
            clock.Restart();
            foreach (var client in clients)
                client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 1 AND 1 AND C0 BETWEEN 0 AND 0"));
            await thread.UntilAsync(() => times.Count == Players);
        }
    }

    /// <summary>Looks for a room, and opens one when there is none, as the game does.</summary>
    sealed class Seeker(RealtimeClient client, RoomOptions options, Action meet) : IRealtimeCallbacks
    {
        public void OnJoinRandomFailed(string message) => client.CreateRoom(new(Lobbies.Ranked, options));

        public void OnJoinedRoom()
        {
            if (client.Room!.PlayerCount == 2)
                meet();
        }

        public void OnPlayerEnteredRoom(RoomPlayer player) => meet();
    }
}
