using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;

namespace Korvu.Benchmarks;

/// <summary>Measures how long the frames of a window take once it has warmed up, and how much they allocate.</summary>
static class FrameMeter
{
    const int Frames = 240;

    public static string Measure(GameWindow window)
    {
        for (var i = 0; i < 60; i++)
            window.Step(1 / 60f);

        var times = new double[Frames];
        var process = Process.GetCurrentProcess();
        var (busy, alone, allocated) =
            (process.TotalProcessorTime, ThreadMilliseconds(), GC.GetAllocatedBytesForCurrentThread());
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            window.Step(1 / 60f);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        alone = ThreadMilliseconds() - alone;
        process.Refresh();
        busy = process.TotalProcessorTime - busy;
        Array.Sort(times);
        return $"{times[Frames / 2]:F1} ms a frame ({1000 / times[Frames / 2]:F0} a second), best {times[0]:F1} ms, "
            + $"{busy.TotalMilliseconds / Frames:F1} ms of all cores together, "
            + $"{alone / Frames:F1} of them by the thread that draws, {allocated / (double)Frames:F0} bytes allocated";
    }

    /// <summary>
    /// The processor time of this thread. Unlike the time on the clock, it does not grow when the machine is busy.
    /// </summary>
    public static double ThreadMilliseconds()
    {
        const string file = "/proc/thread-self/schedstat";
        return File.Exists(file)
            ? double.Parse(File.ReadAllText(file).Split(' ')[0], CultureInfo.InvariantCulture) / 1e6 : 0;
    }
}
