using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>
/// The time that a thousand players need to find opponents when all of them start searching at once: first players of
/// the same strength, then of many different ones.
/// </summary>
public sealed class FindOpponents : IBenchmark
{
    const int Players = 1000;
    const int Strengths = 50;

    public string Run()
    {
        using var server = ServerProgram.StartAsync().GetAwaiter().GetResult();
        var result = "";
        TestThread.Run(async thread => result = await RunAsync(thread, server));
        return result;
    }

    static async Task<string> RunAsync(TestThread thread, ServerProgram server)
    {
        var (_, clients) = await RoomCrowd.ConnectAsync(thread, server, Players);
        var times = new List<double>();
        var clock = Stopwatch.StartNew();
        var seekers = clients.Select((client, i) => new Seeker(client, i % Strengths, Note)).ToList();
        // The first search only warms up the server.
        await SearchAsync(areEqual: true);
        return $"{Players:N0} players, {await SearchAsync(areEqual: true)}; of {Strengths} strengths, {await SearchAsync(areEqual: false)}";

        void Note() => times.Add(clock.Elapsed.TotalMilliseconds);

        async Task<string> SearchAsync(bool areEqual)
        {
            times.Clear();
            var work = server.ProcessorTime;
            clock.Restart();
            foreach (var seeker in seekers)
                seeker.Search(areEqual);
            await thread.WaitUntilAsync(() => times.Count == Players);
            work = server.ProcessorTime - work;
            foreach (var client in clients)
                client.LeaveRoom();
            await thread.WaitUntilAsync(() => clients.All(client => client.State == ClientState.ConnectedToMaster));
            return $"half of them after {times[Players / 2]:N0} ms and all after {times[^1]:N0} ms, {work.TotalMilliseconds / Players:F2} ms of a core for each";
        }
    }

    /// <summary>Searches for a room and opens one if there is none, as the game does.</summary>
    sealed class Seeker : IRealtimeCallbacks
    {
        readonly RealtimeClient client;
        readonly int strength;
        readonly Action meet;
        int level;

        public Seeker(RealtimeClient client, int strength, Action meet)
        {
            (this.client, this.strength, this.meet) = (client, strength, meet);
            client.AddCallbacks(this);
        }

        public void Search(bool areEqual)
        {
            level = areEqual ? 1 : 1 + strength;
            client.JoinRandomRoom(new(Lobbies.Ranked, $"C1 BETWEEN {level} AND {level} AND C0 BETWEEN 0 AND 0"));
        }

        public void OnJoinRandomFailed(string message) => client.CreateRoom(new(Lobbies.Ranked, new()
        {
            Properties = new Dictionary<string, object?> { ["C1"] = level, ["C0"] = 0 },
            LobbyProperties = ["C1", "C0"],
        }));

        public void OnJoinedRoom()
        {
            if (client.Room!.PlayerCount == 2)
                meet();
        }

        public void OnPlayerEnteredRoom(RoomPlayer player) => meet();
    }
}
