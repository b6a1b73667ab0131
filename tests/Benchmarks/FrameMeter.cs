using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;

namespace Korvu.Benchmarks;

/// <summary>Measures the time and the allocated memory of a window's frames.</summary>
static class FrameMeter
{
    const int FrameCount = 240;

    public static string Measure(GameWindow window)
    {
        // The first frames are not measured, because they compile code and create pictures.
        for (var i = 0; i < 60; i++)
            window.RunFrame(1 / 60f);

        var times = new double[FrameCount];
        var process = Process.GetCurrentProcess();
        var processTimeBefore = process.TotalProcessorTime;
        var threadMillisecondsBefore = GetThreadCpuMilliseconds();
        var allocatedBytesBefore = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < FrameCount; i++)
        {
            var start = Stopwatch.GetTimestamp();
            window.RunFrame(1 / 60f);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        var allocatedBytes = GC.GetAllocatedBytesForCurrentThread() - allocatedBytesBefore;
        var threadMilliseconds = GetThreadCpuMilliseconds() - threadMillisecondsBefore;
        process.Refresh();
        var processTime = process.TotalProcessorTime - processTimeBefore;
        Array.Sort(times);
        return $"{times[FrameCount / 2]:F1} ms a frame ({1000 / times[FrameCount / 2]:F0} a second), "
            + $"best {times[0]:F1} ms, "
            + $"{processTime.TotalMilliseconds / FrameCount:F1} ms of all cores together, "
            + $"{threadMilliseconds / FrameCount:F1} of them by the thread that draws, "
            + $"{allocatedBytes / (double)FrameCount:F0} bytes allocated";
    }

    /// <summary>
    /// Returns how much processor time this thread has used, or 0 if the system does not provide this value.
    /// </summary>
    public static double GetThreadCpuMilliseconds()
    {
        const string file = "/proc/thread-self/schedstat";
        return File.Exists(file)
            ? double.Parse(File.ReadAllText(file).Split(' ')[0], CultureInfo.InvariantCulture) / 1e6 : 0;
    }
}
