using System.Diagnostics;
using Korvu.Engine.Storage;
using Korvu.Game.Developer.Showroom;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.Content;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Benchmarks;

sealed class GameProcess : IDisposable
{
    public const string MainMenuLogText = "The main menu stands";

    readonly Process process;
    readonly Stopwatch stopwatch = Stopwatch.StartNew();

    GameProcess(string playerFolder, params string[] arguments)
    {
        var otherBuildPath = System.Environment.GetEnvironmentVariable("KORVU_MEASURED");
        var startInfo = string.IsNullOrEmpty(otherBuildPath) ? new ProcessStartInfo(FindRunScript(), arguments)
            : new ProcessStartInfo("dotnet", [otherBuildPath, .. arguments]);
        startInfo.RedirectStandardOutput = true;
        startInfo.Environment["KORVU_DATA"] = playerFolder;
        startInfo.Environment["DOTNET_EnableWriteXorExecute"] = "0";
        process = Process.Start(startInfo)!;
    }

    static string FindRunScript()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "run")))
            folder = folder.Parent
                ?? throw new FileNotFoundException("The benchmark has to lie in the project's folder.");
        return Path.Combine(folder.FullName, "run");
    }

    public int ProcessId => process.Id;

    /// <summary>Builds the game if necessary, and loads its files into the system's file cache.</summary>
    public static void WarmUp()
    {
        using var game = new GameProcess(Path.GetTempPath(), "check-content");
        game.process.StandardOutput.ReadToEnd();
        game.process.WaitForExit();
    }

    public static GameProcess Start(string playerFolder) => new(playerFolder);

    public string WaitForOutputAndGetTimes(string text)
    {
        var firstFrameLine = "";
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.Contains("First frame"))
                firstFrameLine = line;
            if (line.Contains(text))
                return $"{firstFrameLine}, first screen after {stopwatch.Elapsed.TotalSeconds:F2} s";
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

    /// <summary>Creates a player who has completed the tutorial and owns a Korvu with a deck.</summary>
    public static async Task CreatePlayerAsync(string playerFolder)
    {
        await using var server =
            await GameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(playerFolder, "server") });
        server.Services.GetRequiredService<ContentLookup>().NewPlayer.statistics[UserStatisticKeys.FTUECheckpointKey] =
            UserStatisticKeys.CheckpointAfterTutorial;
        using var connection = new BackendConnection(server.Address);
        await connection.CallAsync(new SignInWithDevice(
            "Standalone-" + new DeviceIdentity(Path.Combine(playerFolder, "device")).UniqueIdentifier,
            CreateAccount: true));
        var korvuId = await connection.CreateKorvuAsync();
        await connection.TryCallFunctionAsync("UpdateDecksData",
            new[] { new PlayfabDataClasses.PlayfabDeck { DeckID = 1, name = "First", kavomariID = korvuId } });
    }
}
