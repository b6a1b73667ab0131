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

/// <summary>
/// Opens parts of the game on their own and saves pictures of them. <see cref="HelpCommand"/> lists the options.
/// </summary>
static class ShowCommand
{
    const int Width = 1280, Height = 720;

    const int MaximumLoadingFrames = 4000;

    public static int Run(params ReadOnlySpan<string> args)
    {
        FrameworkAssets.Register();
        AnalyticsManager.AnalyticsOverrides.sendAnalyticsEvents = false;
        switch (Exhibits.ParseOptions(args))
        {
            case ["all", var folder, .. var names] when names.All(Exhibits.Has):
                foreach (var name in names.Length > 0 ? names : [.. Exhibits.Names])
                    SaveInEachLanguage(name, folder);
                return 0;
            case ["languages", var folder, .. var names] when names.All(Exhibits.Has):
                foreach (var name in names)
                    SaveWhileSwitchingLanguages(name, folder);
                return 0;
            case ["film", var name, var folder] when Exhibits.Has(name):
                SaveFilm(name, folder);
                return 0;
            case ["strip", var name, var folder, var interval, var seconds] when Exhibits.Has(name):
                SaveStrip(name, folder, float.Parse(interval, CultureInfo.InvariantCulture),
                    float.Parse(seconds, CultureInfo.InvariantCulture));
                return 0;
            case [var name, .. var otherWords] when Exhibits.Has(name):
                if (otherWords is [var file])
                    Save(name, file, Width * 3 / 2, Height * 3 / 2);
                else
                    Open(name);
                return 0;
            case var words when words.Any(Exhibits.Has):
                Console.WriteLine("Wrong number of arguments. Ids follow the name, as in: show film battle 25 FOLDER");
                return 1;
            default:
                Console.WriteLine(string.Join(System.Environment.NewLine, Exhibits.Names));
                return args.Length == 0 ? 0 : 1;
        }
    }

    static void Open(string name)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, Width, Height);
        using var speakers = new AudioDevice(world.Audio);
        Exhibits.Open(name, world);
        window.Run();
    }

    static void Save(string name, string file, int width, int height)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, width, height);
        OpenAndWait(name, world, window);
        window.Save(file);
    }

    static void SaveFilm(string name, string folder)
    {
        const int pictureCount = 32, stepsPerPicture = 5;
        using var world = new World();
        using var window = new GameWindow(world, name, Width, Height);
        Exhibits.Open(name, world);
        for (var i = 0; i < pictureCount; i++)
        {
            for (var step = 0; step < stepsPerPicture; step++)
                window.RunFrame(0.05f);
            window.Save(Path.Combine(folder, $"{name}-{i:00}.png"));
        }
    }

    static void SaveStrip(string name, string folder, float interval, float seconds)
    {
        const float stepSeconds = 0.025f;
        using var world = new World();
        using var window = new GameWindow(world, name, Width, Height) { DrawsFrames = false };
        WaitUntilLoaded(Exhibits.Open(name, world), MaximumLoadingFrames);
        var stepsPerPicture = Math.Max(1, (int)MathF.Round(interval / stepSeconds));
        for (var i = 0; i * stepSeconds <= seconds; i++)
        {
            if (i % stepsPerPicture == 0)
                window.Save(Path.Combine(folder, $"{i * stepSeconds:00.00}.png"));
            RunStep();
        }

        void RunStep()
        {
            window.RunFrame(stepSeconds);
            // Game time stands still while other threads paint, so the result is the same on slow machines.
            for (var i = 0; i < 200 && !IAsyncPicture.AllPainted(world); i++)
            {
                Thread.Sleep(5);
                window.RunFrame(0);
            }
        }
    }

    /// <summary>Opens the exhibit again for each language.</summary>
    static void SaveInEachLanguage(string name, string folder)
    {
        foreach (var language in Enum.GetValues<LocLanguages>())
        {
            using var world = new World();
            using var window = new GameWindow(world, name, Width, Height);
            OpenAndWait(name, world, window, language);
            window.Save(Path.Combine(folder, $"{name}-{language}.png"));
            ReportHiddenTexts(name, world);
        }
        LocManager.SetLanguage(LocLanguages.English);
    }

    static void SaveWhileSwitchingLanguages(string name, string folder)
    {
        using var world = new World();
        using var window = new GameWindow(world, name, Width, Height);
        OpenAndWait(name, world, window, maximumLoadingFrames: 0);
        foreach (var language in Enum.GetValues<LocLanguages>())
        {
            world.Find<UIPanelService>()!.GetPanel<PNL_Settings>().SetLanguage(language);
            window.DrawsFrames = false;
            window.RunFrame(0.01f);
            WaitForPictures(world, window);
            window.Save(Path.Combine(folder, $"{name}-{language}.png"));
            ReportHiddenTexts(name, world);
        }
    }

    static void ReportHiddenTexts(string name, World world)
    {
        foreach (var (text, cover) in CoveredTexts.Find(world))
            Console.WriteLine($"{name}, {LocManager.CurrentLanguage}: \"{text.Text}\" lies below {cover.Object.Name}.");
        foreach (var text in world.FindAll<TextMesh>())
            if (text.Layout.IsTruncated)
                Console.WriteLine($"{name}, {LocManager.CurrentLanguage}: \"{text.Text}\" is cut off.");
    }

    static void OpenAndWait(string name, World world, GameWindow window, LocLanguages language = LocLanguages.English,
        int maximumLoadingFrames = MaximumLoadingFrames)
    {
        window.DrawsFrames = false;
        WaitUntilLoaded(Exhibits.Open(name, world, language), maximumLoadingFrames);
        // Waits until all creatures have been modelled.
        window.DrawsFrames = false;
        for (var i = 0; i < 50
            && (i < 2 || world.FindAll<KorvuBuilderController>()
                .Any(static creature => creature.currentKorvuAssigned is null)); i++)
        {
            Thread.Sleep(10);
            window.RunFrame(0.001f);
        }
        // Lets animations finish. Only the last two frames need to be drawn.
        for (var remaining = 8; remaining > 0; remaining--)
        {
            window.DrawsFrames = remaining <= 2;
            window.RunFrame(0.4f);
        }
        WaitForPictures(world, window);
    }

    static void WaitUntilLoaded(OpenedExhibit exhibit, int maximumFrames)
    {
        for (var frame = 0; frame < maximumFrames && !exhibit.IsReady(); frame++)
        {
            // Gives other threads time to model the creatures.
            Thread.Sleep(5);
            exhibit.World.RunFrame(0.05f);
        }
    }

    static void WaitForPictures(World world, GameWindow window)
    {
        for (var i = 0; i < 300 && !IAsyncPicture.AllPainted(world); i++)
        {
            // Gives other threads time to paint the pictures.
            Thread.Sleep(20);
            window.RunFrame(0.01f);
        }
        // Lets the pictures fade in.
        window.RunFrame(0.6f);
        // Each frame draws the creatures on only one floor of the player's house, so every floor needs a frame.
        window.DrawsFrames = true;
        for (var remaining = world.FindAll<Kavomari_Korvu3DRow>().Count(); remaining >= 0; remaining--)
            window.RunFrame(0.01f);
    }
}
