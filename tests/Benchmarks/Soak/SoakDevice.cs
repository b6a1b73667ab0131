/*
 * Plays match after match as one simulated player and prints what became of each, as lines such as
 * "outcome", "seat-lost" and "report". Run signs in and first settles a match that an earlier run
 * left open. It then loops: search, play, report the end to the server, and wait for the server's
 * verdict. That verdict is a difference between match counts read before and after, so the counts
 * must be read before each search. They are also kept in a file named after the device, which lets
 * the next run judge a match that this process did not survive.
 */
using System.Diagnostics;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Battle;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests.Rooms;
using Newtonsoft.Json;

namespace Korvu.Benchmarks.Soak;

/// <summary>Simulates a player's device, and prints messages that <see cref="SoakCommand"/> reads.</summary>
static class SoakDevice
{
    /// <summary>
    /// The wait has to outlast the reconnect timeout, because the opponent's game notices a
    /// vanished device only then. Doubling it leaves the same time again for the result to be
    /// counted.
    /// </summary>
    static readonly TimeSpan ServerResultTimeout = 2 * RoomEndpoint.ReconnectTimeout;

    static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The loop has no exit, so Run ends only with an exception or with the process. The first
    /// three arguments are required and taken by position.
    /// </summary>
    public static int Run(string[] args)
    {
        var (address, reportFolder, deviceId, hasTrouble) = (args[0], args[1], args[2], args.Contains("trouble"));
        // Goes straight to the server and not through the proxy below, so a break in the proxy's
        // connection does not touch these calls.
        var backend = new BackendConnection(address);
        CallUntilSuccess(() => backend.CallAsync(new SignInWithDevice(deviceId, CreateAccount: true)));
        var decks = CallUntilSuccess(() => DeckFactory.CreateDecksAsync(backend));
        var currentMatchFile = Path.Combine(reportFolder, deviceId);
        var hasCrashed = File.Exists(currentMatchFile);
        // Must happen before the next match, which would change the counts that are compared with
        // those in the file.
        if (hasCrashed)
            ReportInterruptedMatch(backend, currentMatchFile);
        using var proxy = new UnreliableProxy(address);
        var trouble = new DeviceTrouble(proxy);
        // A slower game leaves more time for trouble during a match.
        if (hasTrouble)
            MatchFixture.MaxSpeedWithServer = 8;
        // Address and ticket are passed as functions, so the game gets them when it asks. The
        // sign-in above must come first, because the ticket is read from its session.
        using var game = CreateGame(() => hasTrouble ? proxy.Address : address, () => backend.Session!.Ticket);

        while (true)
        {
            game.PlayerData.CurrentPlayerDeck = decks[Random.Shared.Next(decks.Count)];
            var countsBeforeMatch = GetMatchCounts(backend);
            SearchUntilMatchBegins(game);
            var roomName = NetworkingService.Client.Room!.Name;
            // Written before any trouble is scheduled, so that a process that dies during the
            // match leaves its traces. ReportInterruptedMatch splits the text at spaces: "room7 12
            // 5" means 12 matches played and 5 won before room7.
            File.WriteAllText(currentMatchFile, $"{roomName} {countsBeforeMatch.Played} {countsBeforeMatch.Won}");
            trouble.Schedule();
            var resultPanel = Service.Get<ResultPanelStub>();
            // The flag may still be set from the previous match, and the wait for the panel would
            // then end at once.
            resultPanel.IsShown = false;
            var (hasFirstTurnStarted, leavesEarly) = (false, false);
            game.PlayUntil(() =>
            {
                // Stays true once a player has been active, even in frames when neither is.
                hasFirstTurnStarted |=
                    GameplayService.gameState.players.Any(static player => player.Value.isActivePlayer);
                leavesEarly = hasTrouble && !game.IsMatchOver && !game.IsInHub
                    && trouble.Update(roomName, hasFirstTurnStarted);
                return game.IsMatchOver || game.IsInHub || leavesEarly;
            }, timeoutGameSeconds: 6000);
            if (game.IsInHub)
            {
                // The game leaves the match by itself if the player was disconnected for too long, or if the opponent
                // left before the first turn.
                leavesEarly = true;
                Console.WriteLine($"seat-lost {roomName}");
            }
            var hasWon = false;
            MatchReport? report = null;
            if (leavesEarly)
                game.LeaveMatch();
            else
            {
                game.PlayUntil(() => resultPanel.IsShown, timeoutGameSeconds: 600);
                hasWon = GameNetworkClient.Instance!.localPlayerWon;
                // A missing current player also counts as having life left. A defeat with 3 life
                // is thus marked in the report, and one with 0 life is not.
                var hasLifeLeft = !hasFirstTurnStarted
                    || GameplayService.gameState.currentPlayer is not { life.effectiveValue: <= 0 };
                // Collected while the match is still open. The search for the next match waits for
                // a new log, starting from none.
                report = new(game.Log!.ShownStates, game.Log.RefereeStates, game.Log.Messages,
                    game.ReplayRecorder!.Recording?.ToJson(), LostWithLifeLeft: !hasWon && hasLifeLeft);
            }

            var request = new EndMatchRequestData { victory = hasWon, playerDisconnected = leavesEarly };
            var endMatchCall = Task.Run(() => CallFunctionUntilSuccess(backend, "EndMatchResults", request));
            // Meanwhile the game must keep running, because the opponent's game may still request lost events.
            game.PlayUntil(() => endMatchCall.IsCompleted, timeoutGameSeconds: 6000);
            if (!leavesEarly)
                game.LeaveMatch();
            // The order matters: a match without a first turn is "not-started" even if the player
            // left it or won it.
            var deviceResult = !hasFirstTurnStarted ? "not-started" : hasWon ? "won" : leavesEarly ? "left" : "lost";
            // Without a first turn the timeout is zero, so the counts are read once and not
            // awaited.
            var serverResult = WaitForServerResult(
                backend, countsBeforeMatch, timeout: hasFirstTurnStarted ? ServerResultTimeout : TimeSpan.Zero);
            Console.WriteLine($"outcome {roomName} {deviceResult} {serverResult}");
            if (report is null)
                continue;

            // Expects the states of exactly one player and throws otherwise. The player's ID in
            // the file name keeps two reports from the same room apart.
            var playerId = report.ShownStates.Keys.Single();
            var reportFile = Path.Combine(reportFolder, $"{roomName}-{playerId}.json");
            File.WriteAllText(reportFile, JsonConvert.SerializeObject(report));
            // Printed only after the file is complete, so a reader of this line can open it
            // immediately.
            Console.WriteLine($"report {roomName} {reportFile}");
        }
    }

    static MatchFixture CreateGame(Func<string> getAddress, Func<string> getTicket)
    {
        var game = new MatchFixture(new RealtimeSettings { GetServerAddress = getAddress, GetTicket = getTicket },
            typeof(ResultPanelStub));
        // The game's clock runs faster than real time. With the usual limits, the search for an opponent would end
        // too early. -1 stands for any number of players, rank and level.
        game.Matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData = [new()
            {
                ccu = -1, unrankedBelt = -1, unrankedLevel = -1, timeToExpand = 200, timeToAI = int.MaxValue,
            }],
        };
        return game;
    }

    static string CallFunctionUntilSuccess(
        BackendConnection backend, string functionName, object? parameter = null) =>
        CallUntilSuccess(() => backend.CallFunctionAsync(functionName, parameter));

    /// <summary>
    /// Repeats without limit, but only after a CallFailedException. Any other exception reaches the
    /// caller.
    /// </summary>
    static T CallUntilSuccess<T>(Func<Task<T>> call)
    {
        while (true)
        {
            try
            {
                // The thread pool runs the call, so blocking here cannot hold up its
                // continuations. GetResult throws the original exception, whereas Wait would wrap
                // it and the catch below would miss it.
                return Task.Run(call).GetAwaiter().GetResult();
            }
            catch (CallFailedException)
            {
                Thread.Sleep(RetryInterval);
            }
        }
    }

    static void SearchUntilMatchBegins(MatchFixture game)
    {
        const int framesPerMinute = 1800;
        while (game.Log is null)
        {
            game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
            var idleFrameCount = 0;
            game.PlayUntil(() =>
            {
                // Counts only consecutive frames in which the game is connected but neither
                // searches nor plays. After 1800 of them the outer loop asks for a match again; a
                // single busy frame starts the count anew.
                var isIdle = game.IsInHub && NetworkingService.IsConnected
                    && game.Matchmaking.GetCurrentSession() is null;
                idleFrameCount = isIdle ? idleFrameCount + 1 : 0;
                return game.Log is not null || idleFrameCount >= framesPerMinute;
            }, timeoutGameSeconds: 6000);
        }
    }

    static void ReportInterruptedMatch(BackendConnection backend, string matchFile)
    {
        // The opponent's game notices the crash only after this time.
        Thread.Sleep(RoomEndpoint.ReconnectTimeout);
        var words = File.ReadAllText(matchFile).Split(' ');
        var (roomName, countsBeforeMatch) = (words[0], (int.Parse(words[1]), int.Parse(words[2])));
        var serverResult = WaitForServerResult(backend, countsBeforeMatch, ServerResultTimeout);
        Console.WriteLine($"outcome {roomName} crashed {serverResult}");
    }

    /// <summary>
    /// Returns "Won", "Lost", or an empty text if the server does not count the match. Any other text means that the
    /// server has counted wrongly.
    /// </summary>
    static string WaitForServerResult(
        BackendConnection backend, (int Played, int Won) countsBeforeMatch, TimeSpan timeout)
    {
        // Reads the counts at least once, even with a zero timeout, and stops as soon as the
        // number of played matches changes.
        var stopwatch = Stopwatch.StartNew();
        var counts = GetMatchCounts(backend);
        while (counts.Played == countsBeforeMatch.Played && stopwatch.Elapsed < timeout)
        {
            Thread.Sleep(RetryInterval);
            counts = GetMatchCounts(backend);
        }
        // From (12, 5) to (13, 6) is "Won" and to (13, 5) is "Lost". A jump to (14, 5) gives
        // "0-wins-in-2".
        return (counts.Played - countsBeforeMatch.Played, counts.Won - countsBeforeMatch.Won) switch
        {
            (0, 0) => "",
            (1, 1) => "Won",
            (1, 0) => "Lost",
            var (played, won) => $"{won}-wins-in-{played}",
        };
    }

    static (int Played, int Won) GetMatchCounts(BackendConnection backend)
    {
        var coreData = RecordJson.Read<UserCoreData>(CallFunctionUntilSuccess(backend, "CheckRankedDisconnect"));
        return (coreData.playerStatsData.gamesPlayed, coreData.playerStatsData.gamesWon);
    }
}
