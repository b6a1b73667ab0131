using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long a thousand players need to find opponents if all of them start searching at once. At first,
/// all players have the same level. Then they have 50 different levels.
/// </summary>
public sealed class FindOpponents : IBenchmark
{
    const int PlayerCount = 1000;
    const int LevelCount = 50;

    public string Run()
    {
        using var server = ServerProgram.StartAsync().GetAwaiter().GetResult();
        var result = "";
        TestThread.Run(async thread => result = await RunAsync(thread, server));
        return result;
    }

    static async Task<string> RunAsync(TestThread thread, ServerProgram server)
    {
        var (_, clients) = await PlayerCrowd.ConnectAsync(thread, server, PlayerCount);
        var searchTimes = new List<double>();
        var clock = Stopwatch.StartNew();
        var searchers = clients.Select((client, i) => new Searcher(client, 1 + i % LevelCount, AddSearchTime)).ToList();
        // The first search only warms up the server.
        await MeasureSearchAsync(allHaveSameLevel: true);
        return $"{PlayerCount:N0} players, {await MeasureSearchAsync(allHaveSameLevel: true)}; "
            + $"of {LevelCount} levels, {await MeasureSearchAsync(allHaveSameLevel: false)}";

        void AddSearchTime() => searchTimes.Add(clock.Elapsed.TotalMilliseconds);

        async Task<string> MeasureSearchAsync(bool allHaveSameLevel)
        {
            searchTimes.Clear();
            var processorTimeBefore = server.ProcessorTime;
            clock.Restart();
            foreach (var searcher in searchers)
                searcher.Search(allHaveSameLevel);
            await thread.WaitUntilAsync(() => searchTimes.Count == PlayerCount);
            var processorTime = server.ProcessorTime - processorTimeBefore;
            foreach (var client in clients)
                client.LeaveRoom();
            await thread.WaitUntilAsync(() => clients.All(client => client.State == ClientState.ConnectedToMaster));
            return $"half of them after {searchTimes[PlayerCount / 2]:N0} ms and all after {searchTimes[^1]:N0} ms, "
                + $"{processorTime.TotalMilliseconds / PlayerCount:F2} ms of a core for each";
        }
    }

    /// <summary>Searches for a room and creates one if there is none, as the game does.</summary>
    sealed class Searcher : IRealtimeCallbacks
    {
        readonly RealtimeClient client;
        readonly int ownLevel;
        readonly Action onOpponentFound;
        int wantedLevel;

        public Searcher(RealtimeClient client, int ownLevel, Action onOpponentFound)
        {
            (this.client, this.ownLevel, this.onOpponentFound) = (client, ownLevel, onOpponentFound);
            client.AddCallbacks(this);
        }

        public void Search(bool allHaveSameLevel)
        {
            wantedLevel = allHaveSameLevel ? 1 : ownLevel;
            // C1 is the level and C0 the rank.
            client.JoinRandomRoom(new(Lobbies.Ranked,
                $"C1 BETWEEN {wantedLevel} AND {wantedLevel} AND C0 BETWEEN 0 AND 0"));
        }

        public void OnJoinRandomFailed(string message) => client.CreateRoom(new(Lobbies.Ranked, new()
        {
            Properties = new Dictionary<string, object?> { ["C1"] = wantedLevel, ["C0"] = 0 },
            LobbyProperties = ["C1", "C0"],
        }));

        public void OnJoinedRoom()
        {
            if (client.Room!.PlayerCount == 2)
                onOpponentFound();
        }

        public void OnPlayerEnteredRoom(RoomPlayer player) => onOpponentFound();
    }
}
