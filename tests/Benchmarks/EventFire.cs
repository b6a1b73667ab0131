using System.Diagnostics;
using Quorvell.Events;

namespace Korvu.Benchmarks;

/// <summary>Fires an event that ten listeners receive. This must not allocate memory.</summary>
public sealed class EventFire : IBenchmark
{
    const int EventCount = 1_000_000;

    public string Run()
    {
        var sum = 0L;
        for (var i = 0; i < 10; i++)
        {
            var weight = i;
            EventManager.Listen<Ping>((_, ping) => sum += ping.Value * weight);
        }
        // The first events only warm up the code.
        Fire();
        var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        Fire();
        var duration = watch.Elapsed;
        var allocatedBytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        EventManager.RemoveAllListeners<Ping>();
        return $"{duration.TotalNanoseconds / EventCount:0} ns and {(double)allocatedBytes / EventCount:0.##} bytes "
            + "for 10 listeners";

        void Fire()
        {
            for (var i = 0; i < EventCount; i++)
                EventManager.Fire(this, new Ping(i));
        }
    }

    readonly record struct Ping(int Value);
}
