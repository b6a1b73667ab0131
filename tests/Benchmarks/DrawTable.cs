using System.Diagnostics;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Tests.Table;

namespace Korvu.Benchmarks;

/// <summary>How fast a match is drawn, and what a frame leaves to the garbage collector once it is warm.</summary>
public sealed class DrawTable : IBenchmark
{
    const int Frames = 240;

    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world);
        _ = new TableScene();
        for (var i = 0; i < 60; i++)
            window.Step(1 / 60f);

        var times = new double[Frames];
        var process = Process.GetCurrentProcess();
        var (allocated, busy) = (GC.GetAllocatedBytesForCurrentThread(), process.TotalProcessorTime);
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            window.Step(1 / 60f);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        process.Refresh();
        busy = process.TotalProcessorTime - busy;
        Array.Sort(times);
        return $"{times[Frames / 2]:F1} ms a frame ({1000 / times[Frames / 2]:F0} a second), best {times[0]:F1} ms, "
            + $"{busy.TotalMilliseconds / Frames:F0} ms of all cores together, {allocated / (double)Frames:F0} bytes allocated";
    }
}
