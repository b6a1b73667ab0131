using System.Diagnostics;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Battle;
using Korvu.Gameplay;
using Korvu.Realtime;
using Korvu.Records;
using Korvu.Records.Backend;
using Korvu.Records.Calls;
using Korvu.Server.Tests.Rooms;
using Newtonsoft.Json;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Benchmarks.Soak;

/// <summary>One device: it plays match after match against whom it meets, and writes down how each of them went.</summary>
static class SoakDevice
{
    // The server looks every few seconds which seats have waited too long.
    static readonly TimeSpan TimeToLose = RoomEndpoint.Patience + TimeSpan.FromSeconds(15);

    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    /// <summary>The server's address, a folder for reports, the device's id, "trouble" if it is to have any, and "outages" if the server is.</summary>
    public static int Run(string[] args)
    {
        var (address, folder, device, hasTrouble, hasOutages) = (args[0], args[1], args[2], args.Contains("trouble"), args.Contains("outages"));
        var line = new BackendConnection(address);
        Insist(() => line.CallAsync(new SignInWithDevice(device, CreateAccount: true)));
        var decks = Insist(() => Collection.GatherAsync(line));
        var (played, won, open) = CheckLastMatch(line, Path.Combine(folder, device));
        using var cable = new Cable(address);
        var trouble = new Trouble(cable);
        if (hasTrouble)
            MatchTable.Speed = 8;
        using var game = new MatchTable(new RealtimeSettings { Address = () => hasTrouble ? cable.Address : address, Ticket = () => line.Session!.Ticket });
        // The search keeps to the game's hasty time, the server cannot.
        game.Matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData = [new() { ccu = -1, unrankedBelt = -1, unrankedLevel = -1, timeToExpand = 200, timeToAI = int.MaxValue }],
        };

        while (true)
        {
            game.Account.CurrentPlayerDeck = decks[Random.Shared.Next(decks.Count)];
            FindOpponent(game);
            var room = NetworkingService.Client.Room!.Name;
            File.WriteAllText(Path.Combine(folder, device), $"{room} {played} {won}");
            trouble.Prepare();
            var (hasStarted, hasLeft) = (false, false);
            game.PlayUntil(() =>
            {
                hasStarted |= GameplayService.gameState.turn > 0;
                return game.IsMatchOver || game.IsInHub || (hasLeft = hasTrouble && trouble.Strikes(room, hasStarted));
            }, seconds: 6000);
            if (game.IsInHub)
            {
                // The game led him back, since his seat was lost with the server, or the other one left before the first turn.
                hasLeft = true;
                Console.WriteLine($"lost {room} seat");
            }
            if (!hasLeft)
            {
                game.Play(seconds: 3);
                game.PlayUntil(() => GameplayService.ActionQueue.IsIdle, seconds: 600);
            }
            var (log, record) = (game.Log!, game.Recorder!.Script?.Write());
            game.Leave();

            var isWon = !hasLeft && GameNetworkClient.Instance!.localPlayerWon;
            // Whoever has nothing left was beaten, also if the other one left in that moment.
            var isBeaten = hasStarted && GameplayService.gameState.currentPlayer!.namedStats[GameEnums.PlayerStatsEnum.Life].effectiveValue <= 0;
            var report = new EndMatchRequestData { victory = isWon || !GameNetworkClient.Instance!.localPlayerConcedes, playerDisconnected = hasLeft };
            var reply = Insist(line, "EndMatchResults", report);
            var stats = RecordJson.Read<EndMatchResultsData>(RecordJson.Read<ResultsData>(reply).returningData).playerStats!.playerStatsData;
            // Where the other one's line is broken, his word on the match comes late, or not at all.
            for (var clock = Stopwatch.StartNew(); !IsCounted() && clock.Elapsed < TimeToLose; Thread.Sleep(Pause))
                stats = RecordJson.Read<UserCoreData>(Insist(line, "CheckRankedDisconnect")).playerStatsData;
            // While the server was away a match may have ended for nobody, or it is settled only later. None counts twice.
            open = open + 1 - (stats.gamesPlayed - played);
            if (!IsCounted() && !(hasOutages && open >= 0 && stats.gamesPlayed >= played))
                Console.Error.WriteLine($"Room {room}: the server counts {stats.gamesWon} of {stats.gamesPlayed} won, before it were {won} of {played}, and the device has {(isWon ? "won" : hasLeft ? "left" : "lost")}");
            (played, won) = (stats.gamesPlayed, stats.gamesWon);
            if (hasLeft)
                continue;

            var file = Path.Combine(folder, $"{room}-{log.Shown.Keys.Single()}.json");
            File.WriteAllText(file, JsonConvert.SerializeObject(new MatchReport(log.Shown, log.Referee, log.Heard, record)));
            Console.WriteLine($"over {room} {file} {(isWon ? "won" : isBeaten ? "beaten" : "lost")}");

            // Whoever is left alone before the first turn has won nothing. Whoever leaves may have won without hearing of it before: the
            // other one tells whether that was so.
            bool IsCounted() => stats.gamesPlayed == played + (hasStarted ? 1 : 0) && (hasLeft || stats.gamesWon == won + (isWon ? 1 : 0));
        }
    }

    static string Insist(BackendConnection line, string function, object? parameter = null) => Insist(() => line.CallFunctionAsync(function, parameter));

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

    /// <summary>An opponent may vanish before the match begins. The player is back in the hub then, and asks again.</summary>
    static void FindOpponent(MatchTable game)
    {
        const int minute = 1800;
        while (game.Log is null)
        {
            game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
            var idleFrames = 0;
            game.PlayUntil(() =>
            {
                idleFrames = game.IsInHub && NetworkingService.IsConnected && game.Matchmaking.GetCurrentSession() is null ? idleFrames + 1 : 0;
                return game.Log is not null || idleFrames >= minute;
            }, seconds: 6000);
        }
    }

    /// <summary>Whoever dies in a match has lost it, and finds it so in his record.</summary>
    static (int Played, int Won, int Open) CheckLastMatch(BackendConnection line, string notes)
    {
        if (!File.Exists(notes))
            return (0, 0, 0);
        Thread.Sleep(TimeToLose);
        var note = File.ReadAllText(notes).Split(' ');
        var stats = RecordJson.Read<UserCoreData>(Insist(line, "CheckRankedDisconnect")).playerStatsData;
        Console.WriteLine($"buried {note[0]} {stats.gamesPlayed - int.Parse(note[1])} {stats.gamesWon - int.Parse(note[2])}");
        return (stats.gamesPlayed, stats.gamesWon, int.Parse(note[1]) + 1 - stats.gamesPlayed);
    }
}
