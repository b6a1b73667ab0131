namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long the game needs to show its first frame and its first usable screen. A new player first sees the
/// tutorial. All others see the main menu, which should appear within 1.5 s.
/// </summary>
public sealed class StartGame : IBenchmark
{
    public string Run()
    {
        ShippedGame.WarmUp();
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-").FullName;
        var newPlayerTimes = Start(folder, "Scene Transitioned!");
        Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        Task.Run(() => ShippedGame.CreatePlayerAsync(folder)).Wait();
        // The first start with this player takes longer, so it is not measured.
        Start(folder, ShippedGame.MainMenuLogText);
        var returningPlayerTimes = Start(folder, ShippedGame.MainMenuLogText);
        Directory.Delete(folder, recursive: true);
        return $"a new player: {newPlayerTimes}; one who comes back: {returningPlayerTimes}";
    }

    static string Start(string folder, string awaitedText)
    {
        using var game = ShippedGame.Start(folder);
        var times = game.WaitForOutput(awaitedText);
        return $"{times} and {ProcessCost.GetCpuSeconds(game.Id):F1} s of work";
    }
}
