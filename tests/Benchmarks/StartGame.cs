namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long the shipped game needs to show its first frame and its first usable screen. For a new player this
/// is the first lesson of the tutorial, for others the main menu, which should take 1.5 s.
/// </summary>
public sealed class StartGame : IBenchmark
{
    public string Run()
    {
        ShippedGame.WarmUp();
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-").FullName;
        var newPlayer = Start(folder, "Scene Transitioned!");
        Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        Task.Run(() => ShippedGame.CreatePlayerAsync(folder)).Wait();
        // The first start takes longer, because the creature is built and the menu shows a gift.
        Start(folder, ShippedGame.MenuIsReady);
        var returningPlayer = Start(folder, ShippedGame.MenuIsReady);
        Directory.Delete(folder, recursive: true);
        return $"a new player: {newPlayer}; one who comes back: {returningPlayer}";
    }

    static string Start(string folder, string lastLine)
    {
        using var game = ShippedGame.Start(folder);
        var times = game.WaitFor(lastLine);
        return $"{times} and {ProcessCost.GetCpuSeconds(game.Id):F1} s of work";
    }
}
