using System.Diagnostics;
using Quorvell.Events;

namespace Korvu.Benchmarks;

/// <summary>Fires an event that ten listeners receive. It must not allocate.</summary>
public sealed class EventFire : IBenchmark
{
    const int Times = 1_000_000;

    public string Run()
    {
        var heard = 0L;
        for (var i = 0; i < 10; i++)
        {
            var weight = i;
            EventManager.Listen<Ping>((_, ping) => heard += ping.Value * weight);
        }
        Fire();
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        Fire();
        var time = watch.Elapsed;
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        EventManager.RemoveAllListeners<Ping>();
        return $"{time.TotalNanoseconds / Times:0} ns and {(double)allocated / Times:0.##} bytes for 10 listeners";

        void Fire()
        {
            for (var i = 0; i < Times; i++)
                EventManager.Fire(this, new Ping(i));
        }
    }

    readonly record struct Ping(int Value);
}
