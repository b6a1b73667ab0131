using System.Diagnostics;
using Korvu.Engine.Storage;
using Korvu.Realtime;
using Korvu.Records;
using Korvu.Records.Backend;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.Content;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Benchmarks;

/// <summary>
/// How long players wait from starting the program, as it ships, to its first frame and to the first screen on which they can do something:
/// the first lesson for a new player, the main menu for one who knows the game. Wanted are 3 s.
/// </summary>
public sealed class StartGame : IBenchmark
{
    public string Run()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "run")))
            root = root.Parent ?? throw new FileNotFoundException("The benchmark has to lie in the project's folder.");
        var run = Path.Combine(root.FullName, "run");
        // Brings the build up to date, and the files into memory.
        using (var check = Process.Start(new ProcessStartInfo(run, ["check-content"]) { RedirectStandardOutput = true })!)
        {
            check.StandardOutput.ReadToEnd();
            check.WaitForExit();
        }

        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-").FullName;
        var asNew = Start(run, folder, "Scene Transitioned!");
        Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        Task.Run(() => TeachAsync(folder)).Wait();
        // His creature takes shape once, and the menu greets him with a gift.
        Start(run, folder, "The main menu stands");
        var asOld = Start(run, folder, "The main menu stands");
        Directory.Delete(folder, recursive: true);
        return $"a new player: {asNew}; one who comes back: {asOld}";
    }

    static string Start(string program, string folder, string lastLine)
    {
        var clock = Stopwatch.StartNew();
        using var game = Process.Start(new ProcessStartInfo(program)
        {
            RedirectStandardOutput = true, Environment = { ["KORVU_DATA"] = folder },
        })!;
        var firstFrame = "";
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith("First frame"))
                firstFrame = line;
            if (!line.Contains(lastLine))
                continue;
            var ready = clock.Elapsed.TotalSeconds;
            game.Kill();
            game.WaitForExit();
            return $"{firstFrame}, first screen after {ready:F2} s";
        }
        return "the game ended before its first screen";
    }

    /// <summary>Leaves a player in this folder who has done with the lessons and owns a creature with a deck.</summary>
    static async Task TeachAsync(string folder)
    {
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(folder, "server") });
        server.Services.GetRequiredService<GameData>().NewPlayer.statistics[UserStatisticKeys.FTUECheckpointKey] = 4;
        using var line = new BackendConnection(server.Address);
        await line.CallAsync(new SignInWithDevice("Standalone-" + new Device(Path.Combine(folder, "device")).UniqueIdentifier, CreateAccount: true));
        var reply = await line.RunFunctionAsync("CreateKorvu", new { });
        var created = RecordJson.Read<PlayfabDataClasses.CreateKorvuResultData>(RecordJson.Read<PlayfabDataClasses.ResultsData>(reply!).returningData);
        var creature = created.newKorvu!.korvuItem!.newKorvuData.kavomariID;
        await line.RunFunctionAsync("DisciplineSelection", new PlayfabDataClasses.SelectDisciplineRequestData
        {
            korvuID = creature, disciplineID = (int)GameEnums.DisciplineEnum.Raderidaz,
        });
        // The menu shows who fights with the deck.
        await line.RunFunctionAsync("UpdateDecksData", new[] { new PlayfabDataClasses.PlayfabDeck { DeckID = 1, name = "First", kavomariID = creature } });
    }
}
