using Korvu.Game.Tests.Battle;
using Korvu.Gameplay;
using Korvu.Realtime;
using Korvu.Records.Backend;
using Korvu.Records.Calls;
using Newtonsoft.Json;
using Varnkit;

namespace Korvu.Benchmarks.Soak;

/// <summary>One device: it plays match after match against whom it meets, and writes down how each of them went.</summary>
static class SoakDevice
{
    public static int Run(string[] args)
    {
        var (address, folder) = (args[0], args[1]);
        var line = new BackendConnection(address);
        line.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true)).GetAwaiter().GetResult();
        using var game = new MatchTable(new RealtimeSettings { Address = () => address, Ticket = () => line.Session!.Ticket });
        // The search keeps to the game's hasty time, the server cannot.
        game.Matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData = [new() { ccu = -1, unrankedBelt = -1, unrankedLevel = -1, timeToExpand = 200, timeToAI = int.MaxValue }],
        };
        while (true)
        {
            game.Account.CurrentPlayerDeck = Rookie.DeckOf(Random.Shared.Next(6));
            game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
            game.PlayUntil(() => game.IsMatchOver, seconds: 6000);
            var room = Korvu.Game.Battle.Network.NetworkingService.Client.Room!.Name;
            game.Play(seconds: 3);
            var file = Path.Combine(folder, $"{room}-{game.Log!.Shown.Keys.Single()}.json");
            File.WriteAllText(file, JsonConvert.SerializeObject(new MatchReport(game.Log.Shown, game.Log.Referee)));
            Console.WriteLine($"over {room} {file} {GameNetworkClient.Instance!.localPlayerWon} {GameplayService.gameState.turn}");
            game.Leave();
        }
    }
}
