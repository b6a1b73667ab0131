using System.Diagnostics;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Battle;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests.Rooms;
using Newtonsoft.Json;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Simulates one player's device. It plays one match after another and prints how each of them ended.
/// </summary>
static class SoakDevice
{
    // The server checks only every few seconds whether a player has been away for too long, and does not count the time
    // in which it was down itself.
    static readonly TimeSpan TimeUntilForfeit = 2 * RoomEndpoint.ReconnectTimeout;

    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Takes the server's address, a folder for reports, the device's id, and optionally "trouble" for a bad
    /// connection.
    /// </summary>
    public static int Run(string[] args)
    {
        var (address, folder, device, hasTrouble) = (args[0], args[1], args[2], args.Contains("trouble"));
        var backend = new BackendConnection(address);
        Retry(() => backend.CallAsync(new SignInWithDevice(device, CreateAccount: true)));
        var decks = Retry(() => Collection.GatherAsync(backend));
        var lastStats = CheckLastMatch(backend, Path.Combine(folder, device));
        using var proxy = new UnreliableProxy(address);
        var trouble = new Trouble(proxy);
        if (hasTrouble)
            MatchTable.Speed = 8;
        using var game = new MatchTable(new RealtimeSettings
        {
            Address = () => hasTrouble ? proxy.Address : address, Ticket = () => backend.Session!.Ticket,
        }, typeof(Results));
        // The game's clock runs faster here than the server's, so the search must not give up by its own time.
        game.Matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData = [new()
            {
                ccu = -1, unrankedBelt = -1, unrankedLevel = -1, timeToExpand = 200, timeToAI = int.MaxValue,
            }],
        };

        while (true)
        {
            game.Account.CurrentPlayerDeck = decks[Random.Shared.Next(decks.Count)];
            FindOpponent(game);
            var room = NetworkingService.Client.Room!.Name;
            File.WriteAllText(Path.Combine(folder, device), $"{room} {lastStats.Played} {lastStats.Won}");
            trouble.Prepare();
            var results = Service.Get<Results>();
            results.AreShown = false;
            var (hasStarted, hasLeft) = (false, false);
            game.PlayUntil(() =>
            {
                // From now on, a player who leaves loses.
                hasStarted |= GameplayService.gameState.players.Any(static player => player.Value.isActivePlayer);
                return game.IsMatchOver || game.IsInHub || (hasLeft = hasTrouble && trouble.Strikes(room, hasStarted));
            }, seconds: 6000);
            if (game.IsInHub)
            {
                // The game has returned to the menu, because the connection was lost for too long or the opponent left
                // before the first turn.
                hasLeft = true;
                Console.WriteLine($"lost {room} seat");
            }
            if (!hasLeft)
                game.PlayUntil(() => results.AreShown, seconds: 600);
            var (log, record) = (game.Log!, game.Recorder!.Script?.Write());
            if (hasLeft)
                game.Leave();

            var isWon = !hasLeft && GameNetworkClient.Instance!.localPlayerWon;
            // A player without life has lost, even if the opponent left at the same moment.
            var isBeaten = hasStarted && GameplayService.gameState.currentPlayer is { life.effectiveValue: <= 0 };
            var report = new EndMatchRequestData { victory = isWon, playerDisconnected = hasLeft };
            var reporting = Task.Run(() => Retry(backend, "EndMatchResults", report));
            // A player who has not left stays in the room while he sees his results, so his device keeps sending
            // messages.
            game.PlayUntil(() => reporting.IsCompleted, seconds: 6000);
            if (!hasLeft)
                game.Leave();
            Console.WriteLine($"counted {room} {(!hasStarted ? "unbegun" : isWon ? "won" : hasLeft ? "left" : "lost")} {HearOutcome(backend, ref lastStats, hasStarted ? TimeUntilForfeit : default)}");
            if (hasLeft)
                continue;

            var file = Path.Combine(folder, $"{room}-{log.Shown.Keys.Single()}.json");
            File.WriteAllText(file,
                JsonConvert.SerializeObject(new MatchReport(log.Shown, log.Referee, log.Heard, record)));
            Console.WriteLine($"over {room} {file} {(isWon ? "won" : isBeaten ? "beaten" : "lost")}");
        }
    }

    static string Retry(BackendConnection line, string function, object? parameter = null) =>
        Retry(() => line.CallFunctionAsync(function, parameter));

    /// <summary>Repeats a call until the server answers. The server may be down for a moment.</summary>
    static T Retry<T>(Func<Task<T>> ask)
    {
        while (true)
        {
            try
            {
                return Task.Run(ask).GetAwaiter().GetResult();
            }
            catch (CallFailedException)
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>
    /// Searches until a match begins. The opponent may disappear before that, and then the search starts again.
    /// </summary>
    static void FindOpponent(MatchTable game)
    {
        const int minute = 1800;
        while (game.Log is null)
        {
            game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
            var idleFrames = 0;
            game.PlayUntil(() =>
            {
                idleFrames = game.IsInHub && NetworkingService.IsConnected
                    && game.Matchmaking.GetCurrentSession() is null ? idleFrames + 1 : 0;
                return game.Log is not null || idleFrames >= minute;
            }, seconds: 6000);
        }
    }

    /// <summary>Checks that a match counts as lost if the device stopped during it.</summary>
    static (int Played, int Won) CheckLastMatch(BackendConnection line, string notes)
    {
        if (!File.Exists(notes))
            return default;
        // The opponent's device has to notice it first.
        Thread.Sleep(TimeUntilForfeit / 2);
        var note = File.ReadAllText(notes).Split(' ');
        var counted = (int.Parse(note[1]), int.Parse(note[2]));
        Console.WriteLine($"counted {note[0]} died {HearOutcome(line, ref counted, TimeUntilForfeit)}");
        return counted;
    }

    /// <summary>
    /// Returns how the last match counts for the player: "Won", "Lost", or an empty text. The result can be late if the
    /// opponent's connection is broken.
    /// </summary>
    static string HearOutcome(BackendConnection line, ref (int Played, int Won) counted, TimeSpan patience)
    {
        for (var clock = Stopwatch.StartNew(); ; Thread.Sleep(Pause))
        {
            var stats = RecordJson.Read<UserCoreData>(Retry(line, "CheckRankedDisconnect")).playerStatsData;
            var (played, won) = (stats.gamesPlayed - counted.Played, stats.gamesWon - counted.Won);
            if (played == 0 && clock.Elapsed < patience)
                continue;
            counted = (stats.gamesPlayed, stats.gamesWon);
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
