/*
 * Turns command line words into an interactive window or into saved pictures of exhibits. Run
 * first lets Exhibits.StoreOptions take out ids and preferences, then picks a mode by the shape of
 * the remaining words. Each mode creates its own World and GameWindow and opens the exhibit
 * through Exhibits. Open hands control to the window, whereas the other modes advance the frames
 * themselves. Most pictures are taken after the wait methods have let models, animations and
 * images settle, and DrawsFrames is switched off for most of that waiting.
 */
using System.Globalization;
using Korvu.Engine.Audio;
using Korvu.Engine.Text;
using Korvu.Engine.Windows;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Screens.Collection;
using Korvu.Game.Screens.Settings;
using Korvu.Game.Startup;
using Quorvell.Analytics;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Opens exhibits, which are single parts of the game, or saves pictures of them.</summary>
static class ShowCommand
{
    const int WindowWidth = 1280, WindowHeight = 720;

    public static int Run(params ReadOnlySpan<string> args)
    {
        FrameworkAssets.Register();
        AnalyticsManager.AnalyticsOverrides.sendAnalyticsEvents = false;
        // Options are preferences and the ids of cards, quests or Korvu, as in: show NAME 25 VolumeMusic=0
        var argumentsWithoutOptions = Exhibits.StoreOptions(args);
        // The order of the cases matters. Mode words are tried first, then a plain exhibit name,
        // and only then any words that contain a known name, such as "film battle" without a
        // folder.
        switch (argumentsWithoutOptions)
        {
            case ["all", var folder, .. var names] when names.All(Exhibits.IsExhibit):
                // All is true for an empty list, so "all FOLDER" gets here without names and then
                // covers every exhibit.
                foreach (var name in names.Length > 0 ? names : [.. Exhibits.Names])
                    ReopenInEachLanguage(name, folder);
                return 0;
            case ["languages", var folder, .. var names] when names.All(Exhibits.IsExhibit):
                foreach (var name in names)
                    SwitchToEachLanguage(name, folder);
                return 0;
            case ["film", var name, var folder] when Exhibits.IsExhibit(name):
                SaveFirstSeconds(name, folder);
                return 0;
            case ["strip", var name, var folder, var intervalSeconds, var totalSeconds] when Exhibits.IsExhibit(name):
                // The invariant culture makes 0.5 mean one half on machines that write decimals
                // with a comma too.
                SavePicturesAtInterval(name, folder, float.Parse(intervalSeconds, CultureInfo.InvariantCulture),
                    float.Parse(totalSeconds, CultureInfo.InvariantCulture));
                return 0;
            case [var name, .. var otherArguments] when Exhibits.IsExhibit(name):
                // A single further word is the picture file, saved at 1280 * 3 / 2 = 1920 by 720 *
                // 3 / 2 = 1080.
                if (otherArguments is [var file])
                    Save(name, file, WindowWidth * 3 / 2, WindowHeight * 3 / 2);
                else
                    Open(name);
                return 0;
            case var wrongArguments when wrongArguments.Any(Exhibits.IsExhibit):
                Console.WriteLine("Wrong number of arguments. Ids follow the name, as in: show film battle 25 FOLDER");
                return 1;
            default:
                Console.WriteLine(string.Join(System.Environment.NewLine, Exhibits.Names));
                // This tests the words before options were removed, so only a call without any
                // words counts as a plain request for the list. An unknown name prints the same
                // list but returns 1.
                return args.Length == 0 ? 0 : 1;
        }
    }

    static void Open(string name)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, WindowWidth, WindowHeight);
        // Disposal runs in reverse order, so the speakers and the window are released before the
        // world they use.
        using var speakers = new AudioDevice(world.Audio);
        Exhibits.Open(name, world);
        window.Run();
    }

    static void Save(string name, string file, int width, int height)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, width, height);
        OpenAndWait(name, world, window);
        window.SaveScreenshot(file);
    }

    static void SaveFirstSeconds(string name, string folder)
    {
        // Each picture follows 5 steps of 0.05 seconds, so 32 pictures cover 8 seconds of game
        // time at intervals of 0.25 seconds. Nothing waits for readiness, so the pictures include
        // the opening moments.
        const int pictureCount = 32, stepsPerPicture = 5;
        using var world = new World();
        using var window = new GameWindow(world, name, WindowWidth, WindowHeight);
        Exhibits.Open(name, world);
        for (var i = 0; i < pictureCount; i++)
        {
            for (var step = 0; step < stepsPerPicture; step++)
                window.RunFrame(0.05f);
            window.SaveScreenshot(Path.Combine(folder, $"{name}-{i:00}.png"));
        }
    }

    static void SavePicturesAtInterval(string name, string folder, float intervalSeconds, float totalSeconds)
    {
        const float stepSeconds = 0.025f;
        using var world = new World();
        using var window = new GameWindow(world, name, WindowWidth, WindowHeight) { DrawsFrames = false };
        WaitUntilReady(Exhibits.Open(name, world));
        // An interval of 0.5 seconds gives 20 steps. One of 0.01 would round to 0 steps and make
        // the remainder below divide by zero, hence the minimum of 1.
        var stepsPerPicture = Math.Max(1, (int)MathF.Round(intervalSeconds / stepSeconds));
        for (var step = 0; step * stepSeconds <= totalSeconds; step++)
        {
            // Step 0 is saved before any step has run, and the end is included: an interval of 0.5
            // and a total of 1 give pictures at 0, 0.5 and 1 seconds.
            if (step % stepsPerPicture == 0)
                window.SaveScreenshot(Path.Combine(folder, $"{step * stepSeconds:00.00}.png"));
            RunStep();
        }

        void RunStep()
        {
            window.RunFrame(stepSeconds);
            // The game time stands still while other threads paint, so that slow machines save the same pictures.
            for (var i = 0; i < 200 && !IHasLoadingState.AreAllReady(world); i++)
            {
                // After 200 rounds, at least about a second of real time, the step counts as done
                // even if something is still loading.
                Thread.Sleep(5);
                window.RunFrame(0);
            }
        }
    }

    static void ReopenInEachLanguage(string name, string folder)
    {
        foreach (var language in Enum.GetValues<LocLanguages>())
        {
            using var world = new World();
            using var window = new GameWindow(world, name, WindowWidth, WindowHeight);
            OpenAndWait(name, world, window, language);
            window.SaveScreenshot(Path.Combine(folder, $"{name}-{language}.png"));
            ReportUnreadableTexts(name, world);
        }
        // The language is set on LocManager itself and not on a world, so the last language of the
        // loop would otherwise stay selected.
        LocManager.SetLanguage(LocLanguages.English);
    }

    static void SwitchToEachLanguage(string name, string folder)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, WindowWidth, WindowHeight) { DrawsFrames = false };
        // WaitUntilReady is not called here, because it would skip the beginning of a match.
        Exhibits.Open(name, world, LocLanguages.English);
        WaitForKorvuAndImages(world, window);
        foreach (var language in Enum.GetValues<LocLanguages>())
        {
            world.Find<UIPanelService>()!.GetPanel<PNL_Settings>().SetLanguage(language);
            // WaitForLoadingImages leaves drawing switched on, so each round has to switch it off
            // again.
            window.DrawsFrames = false;
            // One short frame runs between the change of language and the check for loading
            // images, so that the world can react to the change first.
            window.RunFrame(0.01f);
            WaitForLoadingImages(world, window);
            window.SaveScreenshot(Path.Combine(folder, $"{name}-{language}.png"));
            ReportUnreadableTexts(name, world);
        }
    }

    /// <summary>
    /// Findings are only written to the console and do not affect the exit code.
    /// </summary>
    static void ReportUnreadableTexts(string exhibitName, World world)
    {
        foreach (var (text, cover) in CoveredTexts.Find(world))
            Console.WriteLine(
                $"{exhibitName}, {LocManager.CurrentLanguage}: \"{text.Text}\" lies below {cover.Object.Name}.");
        foreach (var text in world.FindAll<TextMesh>())
            if (text.Layout.IsTruncated)
                Console.WriteLine($"{exhibitName}, {LocManager.CurrentLanguage}: \"{text.Text}\" is cut off.");
    }

    static void OpenAndWait(string name, World world, GameWindow window, LocLanguages language = LocLanguages.English)
    {
        window.DrawsFrames = false;
        WaitUntilReady(Exhibits.Open(name, world, language));
        WaitForKorvuAndImages(world, window);
    }

    /// <summary>
    /// At least two frames run before the builders are checked, because a world that has no
    /// builders yet would pass at once. The wait ends after 50 frames even if a Korvu is still
    /// missing.
    /// </summary>
    static void WaitForKorvuAndImages(World world, GameWindow window)
    {
        // Waits until all Korvu have been modelled.
        for (var i = 0; i < 50
            && (i < 2 || world.FindAll<KorvuBuilderController>()
                .Any(static builder => builder.currentKorvuAssigned is null)); i++)
        {
            Thread.Sleep(10);
            window.RunFrame(0.001f);
        }
        // Lets animations finish.
        for (var remainingFrames = 8; remainingFrames > 0; remainingFrames--)
        {
            // The 8 frames advance the game by 3.2 seconds, but only the last two are drawn.
            window.DrawsFrames = remainingFrames <= 2;
            window.RunFrame(0.4f);
        }
        WaitForLoadingImages(world, window);
    }

    static void WaitUntilReady(OpenedExhibit exhibit)
    {
        // The limit amounts to 200 seconds of game time and at least 20 seconds of real time.
        // Reaching it is not an error, and the caller goes on with the exhibit as it is. Only the
        // world is advanced here, not the window.
        const int maxFrames = 4000;
        for (var frame = 0; frame < maxFrames && !exhibit.IsReady(); frame++)
        {
            Thread.Sleep(5);
            exhibit.World.RunFrame(0.05f);
        }
    }

    static void WaitForLoadingImages(World world, GameWindow window)
    {
        // Gives up after 300 rounds, which is at least 6 seconds of real time.
        for (var i = 0; i < 300 && !IHasLoadingState.AreAllReady(world); i++)
        {
            Thread.Sleep(20);
            window.RunFrame(0.01f);
        }
        // Lets the images fade in.
        window.RunFrame(0.6f);
        // Drawing stays on when this method returns, ready for the caller's screenshot. The loop
        // below draws one frame more than there are rows, so 3 rows get 4 frames, and a world
        // without rows still gets one.
        window.DrawsFrames = true;
        // Each frame draws only one row of Korvu.
        for (var remainingRows = world.FindAll<Kavomari_Korvu3DRow>().Count(); remainingRows >= 0; remainingRows--)
            window.RunFrame(0.01f);
    }
}
