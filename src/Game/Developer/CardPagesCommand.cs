using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Records.Content;

namespace Korvu.Game.Developer;

/// <summary>
/// `card-pages FOLDER` saves pages with all cards: in the hand in every language, and on the board, standard and gold.
/// Two numbers after the folder, such as `582 583`, limit the range of ids. Without a folder, a window lets the user
/// choose.
/// </summary>
public static class CardPagesCommand
{
    public static int Run(string[] options)
    {
        using var world = new World();
        TextLookup.Connect(world);
        new SceneObject("Cards").Add<CardService>().InitEssentials();
        SimulatedPlayer.SignIn();

        using var window = new GameWindow(world, "Cards");
        if (options is not [var folder, .. var range])
        {
            var canvas = new SceneObject("Menu").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
            canvas.Object.Add<CanvasScaler>();
            canvas.Object.Add<CardRenderDebugMenu>(menu => menu.Closed += world.Quit);
            window.Run();
            return 0;
        }
        world.Screen.TargetFrameRate = 0;
        var work = WriteAll(folder, range);
        while (!work.IsCompleted)
            window.Step(1 / 60f);
        work.GetAwaiter().GetResult();
        return 0;
    }

    static async Task WriteAll(string folder, string[] range)
    {
        var (first, last) = range.Length > 0 ? (int.Parse(range[0]), int.Parse(range[^1]))
            : (0, GameTables.Shipped.CardCatalogue.Max(card => card.currentId));
        foreach (var isGold in new[] { false, true })
        {
            foreach (var language in Enum.GetValues<LocLanguages>())
            {
                LocManager.SetLanguage(language);
                await Write($"{language}{(isGold ? " gold" : "")}", isBoard: false, isGold);
            }
            LocManager.SetLanguage(LocLanguages.English);
            await Write($"Board{(isGold ? " gold" : "")}", isBoard: true, isGold);
        }

        async Task Write(string name, bool isBoard, bool isGold)
        {
            Console.WriteLine(name);
            var generator = new SceneObject(name)
                .Add<CardRenderDebug>(newGenerator =>
                    (newGenerator.boardCard, newGenerator.goldCard) = (isBoard, isGold));
            await generator.Generate(first, last, CardRenderDebugType.Multi, Path.Combine(folder, name));
            generator.Object.Destroy();
        }
    }
}
