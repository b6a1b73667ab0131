using System.Diagnostics;
using Korvu.Engine.Windows;
using Korvu.Game.Startup;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how much time 80 hidden panels with 40 widgets each take per frame, and how long it takes to show one of
/// them.
/// </summary>
public sealed class PanelShowing : IBenchmark
{
    const int PanelCount = 80;

    public string Run()
    {
        var (timeWithoutPanels, timeWithPanels) = (MeasureHiddenPanels(0), MeasureHiddenPanels(PanelCount));
        using var world = CreateWorld(PanelCount);
        using var window = new GameWindow(world);
        new SceneObject("Camera").Add<Camera>();
        var (showingTimes, laterFrameTimes) = (new List<double>(), new List<double>());
        for (var number = 0; number < PanelCount; number++)
        {
            var id = new PanelID($"{number}");
            showingTimes.Add(Measure(() =>
            {
                Service.Get<UIPanelService>().ShowOnly(id);
                world.RunFrame(1 / 60f);
            }));
            laterFrameTimes.Add(Measure(() => world.RunFrame(1 / 60f)));
        }
        GameFrameworkBootstrapper.ResetStatics();
        return $"hidden, all of them take {(timeWithPanels - timeWithoutPanels) * 1000:F1} us a frame; "
            + $"showing one and drawing it takes {Median(showingTimes):F1} ms, "
            + $"each frame after that {Median(laterFrameTimes):F1} ms";
    }

    /// <summary>Returns how many milliseconds a frame takes while all panels are hidden.</summary>
    static double MeasureHiddenPanels(int panelCount)
    {
        using var world = CreateWorld(panelCount);
        return Median([.. Enumerable.Range(0, 5000).Select(_ => Measure(() => world.RunFrame(1 / 60f)))]);
    }

    static World CreateWorld(int panelCount)
    {
        var world = new World();
        world.Screen.TargetFrameRate = 0;
        LocalisationSetup.Connect(world);
        GameFrameworkBootstrapper.ResetStatics();
        var settings = new UIPanelSettings
        {
            DefaultCanvas = new UICanvasSettings("UI"),
            PanelPrefabs = [.. Enumerable.Range(0, panelCount)
                .Select(number => UIPanelReference.Create<UIPanel>($"{number}", AddWidgets))],
        };
        var start = new ServiceProvider([typeof(UIPanelService)], false, false,
            new GameSettings { ServicePrefabs = [GamePanels.CreatePrefab(settings)] })
            .InitServicesAsync();
        while (!start.IsCompleted)
            world.RunFrame(0);
        for (var i = 0; i < 10; i++)
            world.RunFrame(1 / 60f);
        return world;
    }

    static void AddWidgets(UIPanel panel)
    {
        panel.Object.AddFrame(LocIDs.Settings_Title, out _).Area.Fill(60, 60, 60, 100);
        var grid = panel.Object.AddArea();
        grid.Fill(120, 120, 120, 200);
        grid.Object.Add<GridLayout>(layout => (layout.CellSize, layout.Spacing) = (new(300, Theme.RowHeight), new(20)));
        for (var i = 0; i < 20; i++)
        {
            grid.Object.AddButton(LocIDs.Confirm_Next, Tone.Gold);
            grid.Object.AddLabel(LocIDs.Settings_Notifications, TextStyle.Body);
        }
    }

    static double Measure(Action action)
    {
        var watch = Stopwatch.StartNew();
        action();
        return watch.Elapsed.TotalMilliseconds;
    }

    static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);
}
