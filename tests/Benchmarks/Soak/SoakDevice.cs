using System.Diagnostics;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Battle;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests.Rooms;
using Newtonsoft.Json;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Simulates one player's device. It plays one match after another and prints messages for <see cref="SoakCommand"/>.
/// </summary>
static class SoakDevice
{
    // After this time, a disconnected player has lost, even if an outage of the server has delayed the decision.
    static readonly TimeSpan ForfeitTimeout = 2 * RoomEndpoint.ReconnectTimeout;

    static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Takes the server's address, a folder for reports, the device's id, and optionally "trouble" for
    /// <see cref="DeviceTrouble"/>.
    /// </summary>
    public static int Run(string[] args)
    {
        var (address, folder, deviceId, hasTrouble) = (args[0], args[1], args[2], args.Contains("trouble"));
        var backend = new BackendConnection(address);
        Retry(() => backend.CallAsync(new SignInWithDevice(deviceId, CreateAccount: true)));
        var decks = Retry(() => DeckFactory.CreateDecksAsync(backend));
        // This file names the current match, so that its result can be checked after a crash of this device.
        var currentMatchFile = Path.Combine(folder, deviceId);
        var statistics = ReportInterruptedMatch(backend, currentMatchFile);
        using var proxy = new UnreliableProxy(address);
        var trouble = new DeviceTrouble(proxy);
        // Slower than usual, which leaves more time for trouble during a match.
        if (hasTrouble)
            MatchFixture.Speed = 8;
        using var game = CreateGame(() => hasTrouble ? proxy.Address : address, () => backend.Session!.Ticket);

        while (true)
        {
            game.Account.CurrentPlayerDeck = decks[Random.Shared.Next(decks.Count)];
            FindOpponent(game);
            var room = NetworkingService.Client.Room!.Name;
            File.WriteAllText(currentMatchFile, $"{room} {statistics.Played} {statistics.Won}");
            trouble.Schedule();
            var resultPanel = Service.Get<ResultPanelStub>();
            resultPanel.IsShown = false;
            var (hasStarted, hasLeft) = (false, false);
            game.PlayUntil(() =>
            {
                hasStarted |= GameplayService.gameState.players.Any(static player => player.Value.isActivePlayer);
                hasLeft = hasTrouble && !game.IsMatchOver && !game.IsInHub && trouble.Update(room, hasStarted);
                return game.IsMatchOver || game.IsInHub || hasLeft;
            }, seconds: 6000);
            if (game.IsInHub)
            {
                // The game returns to the menu by itself if the player was disconnected for too long, or if the
                // opponent left before the first turn.
                hasLeft = true;
                Console.WriteLine($"seat-lost {room}");
            }
            if (!hasLeft)
                game.PlayUntil(() => resultPanel.IsShown, seconds: 600);
            var (log, script) = (game.Log!, game.Recorder!.Script?.ToJson());
            if (hasLeft)
                game.LeaveMatch();

            var hasWon = !hasLeft && GameNetworkClient.Instance!.localPlayerWon;
            var isOwnHeroDefeated =
                hasStarted && GameplayService.gameState.currentPlayer is { life.effectiveValue: <= 0 };
            var request = new EndMatchRequestData { victory = hasWon, playerDisconnected = hasLeft };
            var call = Task.Run(() => Retry(backend, "EndMatchResults", request));
            // The player stays in the room until the call ends, so the game must keep running.
            game.PlayUntil(() => call.IsCompleted, seconds: 6000);
            if (!hasLeft)
                game.LeaveMatch();
            var deviceResult = !hasStarted ? "not-started" : hasWon ? "won" : hasLeft ? "left" : "lost";
            var serverResult = WaitForServerResult(backend, ref statistics, hasStarted ? ForfeitTimeout : default);
            Console.WriteLine($"outcome {room} {deviceResult} {serverResult}");
            if (hasLeft)
                continue;

            var reportFile = Path.Combine(folder, $"{room}-{log.ShownStates.Keys.Single()}.json");
            File.WriteAllText(reportFile,
                JsonConvert.SerializeObject(new MatchReport(log.ShownStates, log.RefereeStates, log.Messages, script)));
            var result = hasWon ? "won" : isOwnHeroDefeated ? "defeated" : "lost";
            Console.WriteLine($"report {room} {reportFile} {result}");
        }
    }

    static MatchFixture CreateGame(Func<string> address, Func<string> ticket)
    {
        var game = new MatchFixture(new RealtimeSettings { Address = address, Ticket = ticket },
            typeof(ResultPanelStub));
        // The game's clock runs faster than the server's. With the usual time limits, the search for an opponent
        // would end too early.
        game.Matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData = [new()
            {
                ccu = -1, unrankedBelt = -1, unrankedLevel = -1, timeToExpand = 200, timeToAI = int.MaxValue,
            }],
        };
        return game;
    }

    static string Retry(BackendConnection backend, string function, object? parameter = null) =>
        Retry(() => backend.CallFunctionAsync(function, parameter));

    /// <summary>Repeats a call until it succeeds, because the server may be down for a moment.</summary>
    static T Retry<T>(Func<Task<T>> call)
    {
        while (true)
        {
            try
            {
                return Task.Run(call).GetAwaiter().GetResult();
            }
            catch (CallFailedException)
            {
                Thread.Sleep(RetryInterval);
            }
        }
    }

    /// <summary>Searches until a match begins. If the opponent leaves before that, the search starts again.</summary>
    static void FindOpponent(MatchFixture game)
    {
        // A minute of game time.
        const int maxIdleFrames = 1800;
        while (game.Log is null)
        {
            game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
            var idleFrames = 0;
            game.PlayUntil(() =>
            {
                var isIdle = game.IsInHub && NetworkingService.IsConnected
                    && game.Matchmaking.GetCurrentSession() is null;
                idleFrames = isIdle ? idleFrames + 1 : 0;
                return game.Log is not null || idleFrames >= maxIdleFrames;
            }, seconds: 6000);
        }
    }

    /// <summary>
    /// Prints the server's result of the match in which this device has crashed, if any. Returns the player's
    /// statistics after this match.
    /// </summary>
    static (int Played, int Won) ReportInterruptedMatch(BackendConnection backend, string matchFile)
    {
        if (!File.Exists(matchFile))
            return default;
        // The opponent's game needs some time to notice the crash.
        Thread.Sleep(ForfeitTimeout / 2);
        var words = File.ReadAllText(matchFile).Split(' ');
        var statistics = (int.Parse(words[1]), int.Parse(words[2]));
        Console.WriteLine($"outcome {words[0]} crashed {WaitForServerResult(backend, ref statistics, ForfeitTimeout)}");
        return statistics;
    }

    /// <summary>
    /// Waits until the server has counted the last match, and updates the player's statistics. Returns "Won", "Lost",
    /// or an empty text if the match does not count.
    /// </summary>
    static string WaitForServerResult(BackendConnection backend, ref (int Played, int Won) statistics, TimeSpan timeout)
    {
        for (var stopwatch = Stopwatch.StartNew(); ; Thread.Sleep(RetryInterval))
        {
            var totals = RecordJson.Read<UserCoreData>(Retry(backend, "CheckRankedDisconnect")).playerStatsData;
            var (played, won) = (totals.gamesPlayed - statistics.Played, totals.gamesWon - statistics.Won);
            if (played == 0 && stopwatch.Elapsed < timeout)
                continue;
            statistics = (totals.gamesPlayed, totals.gamesWon);
            return (played, won) switch
            {
                (0, 0) => "",
                (1, 1) => "Won",
                (1, 0) => "Lost",
                _ => $"{won}-wins-in-{played}"
            };
        }
    }
}
