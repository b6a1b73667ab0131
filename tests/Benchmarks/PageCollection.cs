/*
 * Opens the card overlay in a window and times each frame while pages turn. Leaf does this for one
 * direction: it turns a page, steps ten frames and repeats that 120 times. The backward run starts
 * from the page where the forward run ended, so the order of the two calls matters.
 */
using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Armoury;

namespace Korvu.Benchmarks;

/// <summary>
/// Turns the pages of the whole card collection at 1280 x 720, six pages a second, and then turns all of them back.
/// </summary>
public sealed class PageCollection : IBenchmark
{
    const int FramesAPage = 10;

    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world, width: 1280, height: 720);
        var room = new ExhibitRoom(world);
        room.Panels.Show(Hub_UIPanelIds.Armory_CardsOverlay);
        // Two seconds of game time pass before the measurement, so the frames of opening the panel
        // do not count.
        for (var i = 0; i < 120; i++)
            window.Step(1 / 60f);
        var rack = room.Panels.GetPanel<PNL_Armory_CardsOverlay>().Object.GetInChildren<Armory_CardDisplayManager>()!;
        return $"first {Leaf(window, rack.GoToNextPage)}; back {Leaf(window, rack.GoToPreviousPage)}; at most {PeakMegabytes():F0} MB";
    }

    static string Leaf(GameWindow window, Action turn)
    {
        var times = new List<double>();
        var alone = FrameMeter.ThreadMilliseconds();
        for (var page = 0; page < 120; page++)
        {
            turn();
            for (var i = 0; i < FramesAPage; i++)
            {
                var start = Stopwatch.GetTimestamp();
                window.Step(1 / 60f);
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
        // Until here the variable held the reading at the start. The difference also includes the
        // calls of turn, which the frame times leave out.
        alone = FrameMeter.ThreadMilliseconds() - alone;
        times.Sort();
        return $"{times[times.Count / 2]:F1} ms a frame, 99 of 100 below {times[times.Count * 99 / 100]:F1} ms, {alone / times.Count:F1} ms of work by the thread that draws";
    }

    /// <summary>
    /// Linux reports the peak in kB as the second word of the VmHWM line, so 524288 becomes 512 MB.
    /// Elsewhere the process gives it in bytes.
    /// </summary>
    static double PeakMegabytes() => File.Exists("/proc/self/status")
        ? double.Parse(File.ReadLines("/proc/self/status")
            .First(static line => line.StartsWith("VmHWM", StringComparison.Ordinal))
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)[1], CultureInfo.InvariantCulture) / 1024
        : Process.GetCurrentProcess().PeakWorkingSet64 / 1048576.0;
}
