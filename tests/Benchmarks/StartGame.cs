namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long the game needs to show its first frame and its first usable screen. A new player first sees the
/// tutorial. All others see the main menu, which should appear within 1.5 s.
/// </summary>
public sealed class StartGame : IBenchmark
{
    const string TutorialLogText = "Scene Transitioned!";

    public string Run()
    {
        GameProcess.WarmUp();
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-").FullName;
        var newPlayerTimes = MeasureStart(folder, TutorialLogText);
        Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        Task.Run(() => GameProcess.CreatePlayerAsync(folder)).Wait();
        // The first start with this player takes longer, so it is not measured.
        MeasureStart(folder, GameProcess.MainMenuLogText);
        var returningPlayerTimes = MeasureStart(folder, GameProcess.MainMenuLogText);
        Directory.Delete(folder, recursive: true);
        return $"a new player: {newPlayerTimes}; one who comes back: {returningPlayerTimes}";
    }

    static string MeasureStart(string folder, string awaitedText)
    {
        using var game = GameProcess.Start(folder);
        var times = game.WaitForOutput(awaitedText);
        return $"{times} and {ProcessCost.GetCpuSeconds(game.ProcessId):F1} s of work";
    }
}
