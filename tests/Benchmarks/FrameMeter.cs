using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;

namespace Korvu.Benchmarks;

static class FrameMeter
{
    const int FrameCount = 240;

    public static string Measure(GameWindow window)
    {
        // The first frames are slower, because they compile code.
        for (var i = 0; i < 60; i++)
            window.RunFrame(1 / 60f);

        var frameMilliseconds = new double[FrameCount];
        var process = Process.GetCurrentProcess();
        var processCpuTimeBefore = process.TotalProcessorTime;
        var threadCpuMillisecondsBefore = GetThreadCpuMilliseconds();
        var allocatedBytesBefore = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < FrameCount; i++)
        {
            var start = Stopwatch.GetTimestamp();
            window.RunFrame(1 / 60f);
            frameMilliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        var allocatedBytes = GC.GetAllocatedBytesForCurrentThread() - allocatedBytesBefore;
        var threadCpuMilliseconds = GetThreadCpuMilliseconds() - threadCpuMillisecondsBefore;
        process.Refresh();
        var processCpuTime = process.TotalProcessorTime - processCpuTimeBefore;
        Array.Sort(frameMilliseconds);
        var medianMilliseconds = frameMilliseconds[FrameCount / 2];
        return $"{medianMilliseconds:F1} ms a frame ({1000 / medianMilliseconds:F0} a second), "
            + $"best {frameMilliseconds[0]:F1} ms, "
            + $"{processCpuTime.TotalMilliseconds / FrameCount:F1} ms of all cores together, "
            + $"{threadCpuMilliseconds / FrameCount:F1} of them by the thread that draws, "
            + $"{allocatedBytes / (double)FrameCount:F0} bytes allocated";
    }

    /// <summary>Always 0 on Windows and macOS.</summary>
    public static double GetThreadCpuMilliseconds()
    {
        const double nanosecondsPerMillisecond = 1e6;
        const string threadStatisticsFile = "/proc/thread-self/schedstat";
        return File.Exists(threadStatisticsFile)
            ? double.Parse(File.ReadAllText(threadStatisticsFile).Split(' ')[0], CultureInfo.InvariantCulture)
                / nanosecondsPerMillisecond
            : 0;
    }
}
