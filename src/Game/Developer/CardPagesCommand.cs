/*
 * Prepares a world with texts, cards and a simulated player, then either shows the menu until it
 * is closed or saves pages. Saving is an asynchronous task that advances while Run draws frames.
 * It goes through the standard cards first and the gold ones second, with hand cards in each
 * language and board cards in English.
 */
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Records.Content;

namespace Korvu.Game.Developer;

/// <summary>
/// `card-pages FOLDER 582 590` saves the cards 582 to 590 as pages with up to ten cards each. Without numbers, it
/// saves all cards. Without a folder, it opens a window in which the user chooses cards.
/// </summary>
public static class CardPagesCommand
{
    public static int Run(string[] options)
    {
        using var world = new World();
        LocalisationSetup.ConnectTextsTo(world);
        new SceneObject("Cards").Add<CardService>().InitEssentials();
        SimulatedPlayer.SignIn();

        using var window = new GameWindow(world, "Cards");
        // Fails only for an empty list. A folder alone matches too and leaves idRange empty.
        if (options is not [var folder, .. var idRange])
        {
            var canvas = new SceneObject("Menu").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
            canvas.Object.Add<CanvasScaler>();
            canvas.Object.Add<CardRenderDebugMenu>(menu => menu.Closed += world.Quit);
            window.Run();
            return 0;
        }
        world.Screen.TargetFrameRate = 0;
        var saving = SaveCards(folder, idRange);
        // The task needs frames to make progress, so waiting for it without running any could
        // hang. Each frame counts as 1/60 s, however long it really takes.
        while (!saving.IsCompleted)
            window.RunFrame(1 / 60f);
        // Rethrows an exception from SaveCards, since the loop above also ends when the task
        // fails.
        saving.GetAwaiter().GetResult();
        return 0;
    }

    static async Task SaveCards(string folder, string[] idRange)
    {
        // The first and last numbers form the range, so a single 582 saves just that card. Without
        // numbers, the range goes from 0 to the highest id in the card rules.
        var (firstId, lastId) = idRange.Length > 0 ? (int.Parse(idRange[0]), int.Parse(idRange[^1]))
            : (0, GameTables.Shipped.CardRules.Max(card => card.currentId));
        foreach (var isGold in new[] { false, true })
        {
            foreach (var language in Enum.GetValues<LocLanguages>())
            {
                LocManager.SetLanguage(language);
                await SavePages($"{language}{(isGold ? " gold" : "")}", isOnBoard: false, isGold);
            }
            // The loop leaves the last language active, so it has to be set again for the board
            // cards, which are saved once per finish.
            LocManager.SetLanguage(LocLanguages.English);
            await SavePages($"Board{(isGold ? " gold" : "")}", isOnBoard: true, isGold);
        }

        async Task SavePages(string subfolder, bool isOnBoard, bool isGold)
        {
            const CardRenderDebugType tenCardsPerPage = CardRenderDebugType.Multi;
            Console.WriteLine(subfolder);
            var generator = new SceneObject(subfolder)
                .Add<CardRenderDebug>(newGenerator =>
                    (newGenerator.boardCard, newGenerator.goldCard) = (isOnBoard, isGold));
            await generator.Generate(firstId, lastId, tenCardsPerPage, Path.Combine(folder, subfolder));
            generator.Object.Destroy();
        }
    }
}
