using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Records.Content;

namespace Korvu.Game.Developer;

/// <summary>
/// `card-pages FOLDER` saves pictures of all cards, ten to a page, as they look in the hand and on the board.
/// `card-pages FOLDER 582 590` saves only the cards with the ids from 582 to 590. `card-pages` opens a window in which
/// the user chooses cards.
/// </summary>
public static class CardPagesCommand
{
    public static int Run(string[] options)
    {
        using var world = new World();
        LocalisationSetup.Connect(world);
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
        var saving = SaveAll(folder, range);
        while (!saving.IsCompleted)
            window.RunFrame(1 / 60f);
        saving.GetAwaiter().GetResult();
        return 0;
    }

    static async Task SaveAll(string folder, string[] range)
    {
        var (firstId, lastId) = range.Length > 0 ? (int.Parse(range[0]), int.Parse(range[^1]))
            : (0, GameTables.Shipped.CardCatalogue.Max(card => card.currentId));
        foreach (var isGold in new[] { false, true })
        {
            foreach (var language in Enum.GetValues<LocLanguages>())
            {
                LocManager.SetLanguage(language);
                await SavePages($"{language}{(isGold ? " gold" : "")}", isOnBoard: false, isGold);
            }
            LocManager.SetLanguage(LocLanguages.English);
            await SavePages($"Board{(isGold ? " gold" : "")}", isOnBoard: true, isGold);
        }

        async Task SavePages(string name, bool isOnBoard, bool isGold)
        {
            Console.WriteLine(name);
            var generator = new SceneObject(name)
                .Add<CardRenderDebug>(newGenerator =>
                    (newGenerator.boardCard, newGenerator.goldCard) = (isOnBoard, isGold));
            await generator.Generate(firstId, lastId, CardRenderDebugType.Multi, Path.Combine(folder, name));
            generator.Object.Destroy();
        }
    }
}
