using System.Diagnostics;
using Quorvell.Events;

namespace Korvu.Benchmarks;

/// <summary>Measures the firing of events, which must not allocate memory.</summary>
public sealed class EventFire : IBenchmark
{
    const int EventCount = 1_000_000;

    public string Run()
    {
        var sum = 0L;
        for (var i = 0; i < 10; i++)
        {
            var index = i;
            EventManager.Listen<Ping>((_, ping) => sum += ping.Value * index);
        }
        // The first call only warms up the code.
        FireAll();
        var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        FireAll();
        var duration = watch.Elapsed;
        var allocatedBytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        EventManager.RemoveAllListeners<Ping>();
        return $"{duration.TotalNanoseconds / EventCount:0} ns and {(double)allocatedBytes / EventCount:0.##} bytes "
            + "for 10 listeners";

        void FireAll()
        {
            for (var i = 0; i < EventCount; i++)
                EventManager.Fire(this, new Ping(i));
        }
    }

    readonly record struct Ping(int Value);
}
