using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;

namespace Korvu.Benchmarks;

/// <summary>Measures the time and the allocated memory of a window's frames.</summary>
static class FrameMeter
{
    const int Frames = 240;

    public static string Measure(GameWindow window)
    {
        // The first frames compile code and create pictures.
        for (var i = 0; i < 60; i++)
            window.Step(1 / 60f);

        var times = new double[Frames];
        var process = Process.GetCurrentProcess();
        var (processTime, threadTime, allocated) =
            (process.TotalProcessorTime, ThreadMilliseconds(), GC.GetAllocatedBytesForCurrentThread());
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            window.Step(1 / 60f);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        threadTime = ThreadMilliseconds() - threadTime;
        process.Refresh();
        processTime = process.TotalProcessorTime - processTime;
        Array.Sort(times);
        return $"{times[Frames / 2]:F1} ms a frame ({1000 / times[Frames / 2]:F0} a second), best {times[0]:F1} ms, "
            + $"{processTime.TotalMilliseconds / Frames:F1} ms of all cores together, "
            + $"{threadTime / Frames:F1} of them by the thread that draws, "
            + $"{allocated / (double)Frames:F0} bytes allocated";
    }

    /// <summary>
    /// Returns the processor time of this thread, which does not depend on how busy the machine is. 0 if the system
    /// does not provide it.
    /// </summary>
    public static double ThreadMilliseconds()
    {
        const string file = "/proc/thread-self/schedstat";
        return File.Exists(file)
            ? double.Parse(File.ReadAllText(file).Split(' ')[0], CultureInfo.InvariantCulture) / 1e6 : 0;
    }
}
