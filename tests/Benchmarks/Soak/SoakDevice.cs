using System.Diagnostics;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Battle;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests.Rooms;
using Newtonsoft.Json;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// One device: it plays match after match against whom it meets, and writes down how each of them went.
/// </summary>
static class SoakDevice
{
    // The server looks every few seconds which seats have waited too long, and the time in which it was away does not
    // count.
    static readonly TimeSpan TimeToLose = 2 * RoomEndpoint.Patience;

    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The server's address, a folder for reports, the device's id, and "trouble" if it is to have any.
    /// </summary>
    public static int Run(string[] args)
    {
        var (address, folder, device, hasTrouble) = (args[0], args[1], args[2], args.Contains("trouble"));
        var line = new BackendConnection(address);
        Insist(() => line.CallAsync(new SignInWithDevice(device, CreateAccount: true)));
        var decks = Insist(() => Collection.GatherAsync(line));
        var counted = CheckLastMatch(line, Path.Combine(folder, device));
        using var cable = new Cable(address);
        var trouble = new Trouble(cable);
        if (hasTrouble)
            MatchTable.Speed = 8;
        using var game = new MatchTable(new RealtimeSettings
        {
            Address = () => hasTrouble ? cable.Address : address, Ticket = () => line.Session!.Ticket,
        }, typeof(Results));
        // The search keeps to the game's hasty time, the server cannot.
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
            File.WriteAllText(Path.Combine(folder, device), $"{room} {counted.Played} {counted.Won}");
            trouble.Prepare();
            var results = Service.Get<Results>();
            results.AreShown = false;
            var (hasStarted, hasLeft) = (false, false);
            game.PlayUntil(() =>
            {
                // From now on whoever leaves has lost.
                hasStarted |= GameplayService.gameState.players.Any(static player => player.Value.isActivePlayer);
                return game.IsMatchOver || game.IsInHub || (hasLeft = hasTrouble && trouble.Strikes(room, hasStarted));
            }, seconds: 6000);
            if (game.IsInHub)
            {
                // The game led him back, since his seat was lost with the server, or the other one left before the
                // first turn.
                hasLeft = true;
                Console.WriteLine($"lost {room} seat");
            }
            if (!hasLeft)
                game.PlayUntil(() => results.AreShown, seconds: 600);
            var (log, record) = (game.Log!, game.Recorder!.Script?.Write());
            if (hasLeft)
                game.Leave();

            var isWon = !hasLeft && GameNetworkClient.Instance!.localPlayerWon;
            // Whoever has nothing left was beaten, also if the other one left in that moment.
            var isBeaten = hasStarted && GameplayService.gameState.currentPlayer is { life.effectiveValue: <= 0 };
            var report = new EndMatchRequestData { victory = isWon, playerDisconnected = hasLeft };
            var reporting = Task.Run(() => Insist(line, "EndMatchResults", report));
            // Whoever has not left sees his results in the room, and his device goes on talking there.
            game.PlayUntil(() => reporting.IsCompleted, seconds: 6000);
            if (!hasLeft)
                game.Leave();
            Console.WriteLine($"counted {room} {(!hasStarted ? "unbegun" : isWon ? "won" : hasLeft ? "left" : "lost")} {HearOutcome(line, ref counted, hasStarted ? TimeToLose : default)}");
            if (hasLeft)
                continue;

            var file = Path.Combine(folder, $"{room}-{log.Shown.Keys.Single()}.json");
            File.WriteAllText(file,
                JsonConvert.SerializeObject(new MatchReport(log.Shown, log.Referee, log.Heard, record)));
            Console.WriteLine($"over {room} {file} {(isWon ? "won" : isBeaten ? "beaten" : "lost")}");
        }
    }

    static string Insist(BackendConnection line, string function, object? parameter = null) =>
        Insist(() => line.CallFunctionAsync(function, parameter));

    /// <summary>Asks until the server answers, which may be away for a moment.</summary>
    static T Insist<T>(Func<Task<T>> ask)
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
    /// An opponent may vanish before the match begins. The player is back in the hub then, and asks again.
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

    /// <summary>Whoever dies in a match has lost it, and finds it so in his record.</summary>
    static (int Played, int Won) CheckLastMatch(BackendConnection line, string notes)
    {
        if (!File.Exists(notes))
            return default;
        // The other one has to notice it first.
        Thread.Sleep(TimeToLose / 2);
        var note = File.ReadAllText(notes).Split(' ');
        var counted = (int.Parse(note[1]), int.Parse(note[2]));
        Console.WriteLine($"counted {note[0]} died {HearOutcome(line, ref counted, TimeToLose)}");
        return counted;
    }

    /// <summary>
    /// How the last match counts for the player: "Won", "Lost", or nothing. Where the other one's line is broken, his
    /// word on it comes late.
    /// </summary>
    static string HearOutcome(BackendConnection line, ref (int Played, int Won) counted, TimeSpan patience)
    {
        for (var clock = Stopwatch.StartNew(); ; Thread.Sleep(Pause))
        {
            var stats = RecordJson.Read<UserCoreData>(Insist(line, "CheckRankedDisconnect")).playerStatsData;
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
