using System.Diagnostics;
using Korvu.Engine.Storage;
using Korvu.Game.Developer.Showroom;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.Content;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Benchmarks;

/// <summary>
/// The program as players get it, with a folder of its own for its player. KORVU_MEASURED names the Korvu.dll of
/// another build, to compare this one with.
/// </summary>
sealed class ShippedGame : IDisposable
{
    public const string MenuIsReady = "The main menu stands";

    readonly Process process;
    readonly Stopwatch clock = Stopwatch.StartNew();

    ShippedGame(string folder, params string[] arguments)
    {
        var (program, first) = System.Environment.GetEnvironmentVariable("KORVU_MEASURED") is { Length: > 0 } other
            ? ("dotnet", other) : (Run, null);
        process = Process.Start(new ProcessStartInfo(program, [.. first is null ? [] : new[] { first }, .. arguments])
        {
            RedirectStandardOutput = true,
            Environment = { ["KORVU_DATA"] = folder, ["DOTNET_EnableWriteXorExecute"] = "0" },
        })!;
    }

    static string Run
    {
        get
        {
            var root = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(root.FullName, "run")))
                root = root.Parent
                    ?? throw new FileNotFoundException("The benchmark has to lie in the project's folder.");
            return Path.Combine(root.FullName, "run");
        }
    }

    public int Id => process.Id;

    /// <summary>Brings the build up to date, and the files into memory.</summary>
    public static void WarmUp()
    {
        using var check = new ShippedGame(Path.GetTempPath(), "check-content");
        check.process.StandardOutput.ReadToEnd();
        check.process.WaitForExit();
    }

    public static ShippedGame Start(string folder) => new(folder);

    /// <summary>Reads what it says up to a line with these words, and tells after how many seconds each came.</summary>
    public string WaitFor(string words)
    {
        var firstFrame = "";
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.Contains("First frame"))
                firstFrame = line;
            if (line.Contains(words))
                return $"{firstFrame}, first screen after {clock.Elapsed.TotalSeconds:F2} s";
        }
        return "the game ended before its first screen";
    }

    public void Dispose()
    {
        if (!process.HasExited)
            process.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    /// <summary>Leaves a player in this folder who has done with the lessons and owns a creature with a deck.</summary>
    public static async Task TeachAsync(string folder)
    {
        await using var server =
            await GameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(folder, "server") });
        server.Services.GetRequiredService<GameData>().NewPlayer.statistics[UserStatisticKeys.FTUECheckpointKey] = 4;
        using var line = new BackendConnection(server.Address);
        await line.CallAsync(new SignInWithDevice(
            "Standalone-" + new Device(Path.Combine(folder, "device")).UniqueIdentifier, CreateAccount: true));
        var creature = await line.CreateFirstCreatureAsync();
        // The menu shows who fights with the deck.
        await line.TryCallFunctionAsync("UpdateDecksData",
            new[] { new PlayfabDataClasses.PlayfabDeck { DeckID = 1, name = "First", kavomariID = creature } });
    }
}
