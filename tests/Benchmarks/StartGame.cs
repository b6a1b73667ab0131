namespace Korvu.Benchmarks;

/// <summary>
/// How long players wait from starting the program, as it ships, to its first frame and to the first screen on which
/// they can do something: the first lesson for a new player, the main menu for one who knows the game. Wanted are 1.5 s
/// for him.
/// </summary>
public sealed class StartGame : IBenchmark
{
    public string Run()
    {
        ShippedGame.WarmUp();
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-").FullName;
        var asNew = Start(folder, "Scene Transitioned!");
        Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        Task.Run(() => ShippedGame.TeachAsync(folder)).Wait();
        // His creature takes shape once, and the menu greets him with a gift.
        Start(folder, ShippedGame.MenuIsReady);
        var asOld = Start(folder, ShippedGame.MenuIsReady);
        Directory.Delete(folder, recursive: true);
        return $"a new player: {asNew}; one who comes back: {asOld}";
    }

    static string Start(string folder, string lastLine)
    {
        using var game = ShippedGame.Start(folder);
        var (told, worked) = (game.WaitFor(lastLine), ProcessCost.Seconds(game.Id));
        return $"{told} and {worked:F1} s of work";
    }
}
