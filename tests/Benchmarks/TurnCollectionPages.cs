/*
 * Times the frames of the card collection while its pages turn 120 times forward and then 120
 * times back. Run opens the panel without a server and lets it settle for 120 frames, so that
 * opening it is not measured. MeasureFrames then does both passes on the same window, and the
 * backward pass meets pages that were already shown.
 */
using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Armoury;

namespace Korvu.Benchmarks;

/// <summary>Measures the frames while a player turns the pages of the card collection.</summary>
public sealed class TurnCollectionPages : IBenchmark
{
    const int FramesPerPage = 10;

    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world, width: 1280, height: 720);
        var room = new ExhibitWithoutServer(world);
        room.Panels.Show(Hub_UIPanelIds.Armory_CardsOverlay);
        for (var i = 0; i < 120; i++)
            window.RunFrame(1 / 60f);
        var cardList =
            room.Panels.GetPanel<PNL_Armory_CardsOverlay>().Object.GetInChildren<Armory_CardDisplayManager>()!;
        return $"first {MeasureFrames(window, cardList.GoToNextPage)}; "
            + $"back {MeasureFrames(window, cardList.GoToPreviousPage)}; at most {GetPeakMemoryMegabytes():F0} MB";
    }

    static string MeasureFrames(GameWindow window, Action turnPage)
    {
        var frameTimes = new List<double>();
        // This total includes the page turns themselves, while the frame times below cover only
        // RunFrame.
        var initialCpuTime = FrameMeter.GetThreadCpuMilliseconds();
        for (var page = 0; page < 120; page++)
        {
            turnPage();
            for (var i = 0; i < FramesPerPage; i++)
            {
                var start = Stopwatch.GetTimestamp();
                window.RunFrame(1 / 60f);
                frameTimes.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
        var cpuTime = FrameMeter.GetThreadCpuMilliseconds() - initialCpuTime;
        frameTimes.Sort();
        // With 120 pages of 10 frames, the sorted list has 1200 times: index 600 is the median and
        // index 1188 the limit for 99 of 100.
        return $"{frameTimes[frameTimes.Count / 2]:F1} ms a frame, "
            + $"99 of 100 below {frameTimes[frameTimes.Count * 99 / 100]:F1} ms, "
            + $"{cpuTime / frameTimes.Count:F1} ms of work by the thread that draws";
    }

    /// <summary>
    /// Linux gives the peak in kilobytes on the VmHWM line, hence the division by 1024. Elsewhere
    /// the value is in bytes.
    /// </summary>
    static double GetPeakMemoryMegabytes() => File.Exists("/proc/self/status")
        ? double.Parse(File.ReadLines("/proc/self/status")
            .First(static line => line.StartsWith("VmHWM", StringComparison.Ordinal))
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)[1], CultureInfo.InvariantCulture) / 1024
        : Process.GetCurrentProcess().PeakWorkingSet64 / 1048576.0;
}
