using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>Measures how long players need to find opponents if a thousand of them search at once.</summary>
public sealed class FindOpponents : IBenchmark
{
    const int PlayerCount = 1000;
    const int LevelCount = 50;
    const string LevelKey = "C1", RankKey = "C0";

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
        var stopwatch = Stopwatch.StartNew();
        var searchers = clients
            .Select((client, i) => new Searcher(client, individualLevel: 1 + i % LevelCount, AddSearchTime)).ToList();
        // The first search only warms up the server.
        await MeasureSearchAsync(allHaveSameLevel: true);
        return $"{PlayerCount:N0} players, {await MeasureSearchAsync(allHaveSameLevel: true)}; "
            + $"of {LevelCount} levels, {await MeasureSearchAsync(allHaveSameLevel: false)}";

        void AddSearchTime() => searchTimes.Add(stopwatch.Elapsed.TotalMilliseconds);

        async Task<string> MeasureSearchAsync(bool allHaveSameLevel)
        {
            searchTimes.Clear();
            var processorTimeBefore = server.ProcessorTime;
            stopwatch.Restart();
            foreach (var searcher in searchers)
                searcher.Search(allHaveSameLevel);
            await thread.WaitUntilAsync(() => searchTimes.Count == PlayerCount);
            var processorTime = server.ProcessorTime - processorTimeBefore;
            foreach (var client in clients)
                client.LeaveRoom();
            await thread.WaitUntilAsync(() => clients.All(client => client.State == ClientState.ConnectedOutsideRoom));
            return $"half of them after {searchTimes[PlayerCount / 2]:N0} ms and all after {searchTimes[^1]:N0} ms, "
                + $"{processorTime.TotalMilliseconds / PlayerCount:F2} ms of a core for each";
        }
    }

    sealed class Searcher : IRealtimeCallbacks
    {
        readonly RealtimeClient client;
        readonly int individualLevel;
        readonly Action onOpponentFound;
        int currentLevel;

        public Searcher(RealtimeClient client, int individualLevel, Action onOpponentFound)
        {
            (this.client, this.individualLevel, this.onOpponentFound) = (client, individualLevel, onOpponentFound);
            client.AddCallbacks(this);
        }

        public void Search(bool allHaveSameLevel)
        {
            currentLevel = allHaveSameLevel ? 1 : individualLevel;
            client.JoinRandomRoom(new(Lobbies.Ranked,
                $"{LevelKey} BETWEEN {currentLevel} AND {currentLevel} AND {RankKey} BETWEEN 0 AND 0"));
        }

        public void OnJoinRandomRoomFailed(string message) => client.CreateRoom(new(Lobbies.Ranked, new()
        {
            Properties = new Dictionary<string, object?> { [LevelKey] = currentLevel, [RankKey] = 0 },
            LobbyProperties = [LevelKey, RankKey],
        }));

        public void OnJoinedRoom()
        {
            if (client.Room!.PlayerCount == 2)
                onOpponentFound();
        }

        public void OnPlayerEnteredRoom(RoomPlayer player) => onOpponentFound();
    }
}
