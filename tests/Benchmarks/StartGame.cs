namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long the game takes to show the tutorial to a new player, and the main menu to a returning player.
/// </summary>
public sealed class StartGame : IBenchmark
{
    const string TutorialLogText = "Scene Transitioned!";

    public string Run()
    {
        GameProcess.WarmUp();
        var playerFolder = Directory.CreateTempSubdirectory("korvu-benchmark-").FullName;
        var newPlayerTimes = MeasureStart(playerFolder, TutorialLogText);
        Directory.Delete(playerFolder, recursive: true);
        Directory.CreateDirectory(playerFolder);
        Task.Run(() => GameProcess.CreatePlayerAsync(playerFolder)).Wait();
        // The first start with this player takes longer, so its times are ignored.
        MeasureStart(playerFolder, GameProcess.MainMenuLogText);
        var returningPlayerTimes = MeasureStart(playerFolder, GameProcess.MainMenuLogText);
        Directory.Delete(playerFolder, recursive: true);
        return $"a new player: {newPlayerTimes}; one who comes back: {returningPlayerTimes}";
    }

    static string MeasureStart(string playerFolder, string awaitedText)
    {
        using var game = GameProcess.Start(playerFolder);
        var times = game.WaitForOutputAndGetTimes(awaitedText);
        return $"{times} and {ProcessCost.GetUsedCpuSeconds(game.ProcessId):F1} s of work";
    }
}
