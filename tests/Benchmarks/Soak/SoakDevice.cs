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
    /// <summary>The server's address, a folder for reports, the device's id, and "trouble" if it is to have any.</summary>
    public static int Run(string[] args)
    {
        var (address, folder, device, hasTrouble) = (args[0], args[1], args[2], args[^1] == "trouble");
        var line = new BackendConnection(address);
        line.CallAsync(new SignInWithDevice(device, CreateAccount: true)).GetAwaiter().GetResult();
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

        for (var (played, won) = (0, 0); ;)
        {
            game.Account.CurrentPlayerDeck = Rookie.DeckOf(Random.Shared.Next(6));
            game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
            game.PlayUntil(() => game.Log is not null, seconds: 6000);
            var room = NetworkingService.Client.Room!.Name;
            trouble.Prepare();
            var hasLeft = false;
            game.PlayUntil(() => game.IsMatchOver || (hasLeft = hasTrouble && trouble.Strikes(room)), seconds: 6000);
            if (!hasLeft)
            {
                game.Play(seconds: 3);
                game.PlayUntil(() => GameplayService.ActionQueue.IsIdle, seconds: 600);
            }
            var log = game.Log!;
            game.Leave();

            var isWon = !hasLeft && GameNetworkClient.Instance!.localPlayerWon;
            // Whoever has nothing left was beaten, also if the other one left in that moment.
            var isFair = isWon || GameplayService.gameState.currentPlayer is { } own && own.namedStats[GameEnums.PlayerStatsEnum.Life].effectiveValue <= 0;
            var report = new EndMatchRequestData { victory = isWon, playerDisconnected = hasLeft };
            var reply = Task.Run(() => line.RunFunctionAsync("EndMatchResults", report)).Result;
            var stats = RecordJson.Read<EndMatchResultsData>(RecordJson.Read<ResultsData>(reply!).returningData).playerStats!.playerStatsData;
            // He may have won without hearing of it before he left. The other one tells whether that was so.
            (played, won) = (played + 1, hasLeft ? stats.gamesWon : won + (isWon ? 1 : 0));
            if ((stats.gamesPlayed, stats.gamesWon) != (played, won))
                Console.Error.WriteLine($"Room {room}: the server counts {stats.gamesWon} of {stats.gamesPlayed} won, the device {won} of {played}");
            (played, won) = (stats.gamesPlayed, stats.gamesWon);
            if (hasLeft)
                continue;

            var file = Path.Combine(folder, $"{room}-{log.Shown.Keys.Single()}.json");
            File.WriteAllText(file, JsonConvert.SerializeObject(new MatchReport(log.Shown, log.Referee)));
            Console.WriteLine($"over {room} {file} {isFair}");
        }
    }
}
