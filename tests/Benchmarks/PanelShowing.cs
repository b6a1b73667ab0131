/*
 * Finds the cost of hidden panels by comparing the median frame of a world without panels with
 * that of a world with 80 hidden ones. A third world, this time with a window and a camera, then
 * shows its panels one after another and times the first frame of each separately from the next.
 * CreateWorld prepares all three worlds and resets the framework's static state each time, so a
 * world must be finished with before the next is created.
 */
using System.Diagnostics;
using Korvu.Engine.Windows;
using Korvu.Game.Startup;

namespace Korvu.Benchmarks;

/// <summary>Measures what hidden panels cost per frame, and how long it takes to show a panel.</summary>
public sealed class PanelShowing : IBenchmark
{
    const int PanelCount = 80;

    public string Run()
    {
        var frameMillisecondsWithoutPanels = MeasureFrameMilliseconds(hiddenPanelCount: 0);
        var frameMillisecondsWithHiddenPanels = MeasureFrameMilliseconds(PanelCount);
        // The difference is for all panels together: 0.25 ms against 0.20 ms gives 50 us.
        var hiddenPanelsMicroseconds = (frameMillisecondsWithHiddenPanels - frameMillisecondsWithoutPanels) * 1000;
        using var world = CreateWorld(PanelCount);
        using var window = new GameWindow(world);
        new SceneObject("Camera").Add<Camera>();
        var (showingMilliseconds, laterFrameMilliseconds) = (new List<double>(), new List<double>());
        for (var number = 0; number < PanelCount; number++)
        {
            // Must match the names that CreateWorld gives to the prefabs, "0" to "79".
            var id = new PanelID($"{number}");
            // Includes one frame, so work that showing the panel leaves to the next frame is
            // counted here and not as a later frame.
            showingMilliseconds.Add(MeasureMilliseconds(() =>
            {
                Service.Get<UIPanelService>().ShowOnly(id);
                world.RunFrame(1 / 60f);
            }));
            laterFrameMilliseconds.Add(MeasureMilliseconds(() => world.RunFrame(1 / 60f)));
        }
        GameFrameworkBootstrapper.ResetStatics();
        return $"hidden, all of them take {hiddenPanelsMicroseconds:F1} us a frame; "
            + $"showing one and drawing it takes {Median(showingMilliseconds):F1} ms, "
            + $"each frame after that {Median(laterFrameMilliseconds):F1} ms";
    }

    static double MeasureFrameMilliseconds(int hiddenPanelCount)
    {
        using var world = CreateWorld(hiddenPanelCount);
        return Median([.. Enumerable.Range(0, 5000).Select(_ => MeasureMilliseconds(() => world.RunFrame(1 / 60f)))]);
    }

    static World CreateWorld(int panelCount)
    {
        var world = new World();
        world.Screen.TargetFrameRate = 0;
        LocalisationSetup.ConnectTextsTo(world);
        GameFrameworkBootstrapper.ResetStatics();
        var settings = new UIPanelSettings
        {
            DefaultCanvas = new UICanvasSettings("UI"),
            PanelPrefabs = [.. Enumerable.Range(0, panelCount)
                .Select(number => UIPanelReference.Create<UIPanel>($"{number}", AddWidgets))],
        };
        var startup = new ServiceProvider(
            [typeof(UIPanelService)], _includeTestServices: false, _injectStaticDependencies: false,
            new GameSettings { ServicePrefabs = [GamePanels.CreatePrefab(settings)] })
            .InitServicesAsync();
        // The startup advances along with the frames, which have a length of zero so that no game
        // time passes meanwhile.
        while (!startup.IsCompleted)
            world.RunFrame(0);
        for (var i = 0; i < 10; i++)
            world.RunFrame(1 / 60f);
        return world;
    }

    /// <summary>
    /// Gives each panel the same load: a title frame and a grid with 20 buttons and 20 labels. The
    /// cost per panel depends on it, so results are comparable only while it stays the same.
    /// </summary>
    static void AddWidgets(UIPanel panel)
    {
        panel.Object.AddFrame(LocIDs.Settings_Title, out _).Area.Fill(60, 60, 60, 100);
        var grid = panel.Object.AddArea();
        grid.Fill(120, 120, 120, 200);
        grid.Object.Add<GridLayout>(layout =>
            (layout.CellSize, layout.Spacing) = (new(300, Theme.ButtonHeight), new(20)));
        for (var i = 0; i < 20; i++)
        {
            grid.Object.AddButton(LocIDs.Confirm_Next, Tone.Gold);
            grid.Object.AddLabel(LocIDs.Settings_Notifications, TextStyle.Body);
        }
    }

    static double MeasureMilliseconds(Action action)
    {
        var watch = Stopwatch.StartNew();
        action();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>
    /// With an even count this takes the upper of the two middle values, such as index 40 of 80.
    /// The list must not be empty; its own order stays as it is.
    /// </summary>
    static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);
}
