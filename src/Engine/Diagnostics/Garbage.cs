namespace Korvu.Engine.Diagnostics;

/// <summary>
/// Returns unused memory to the system after loading. Otherwise the garbage collector keeps it while enough memory is
/// free, and the game seems larger than it is.
/// </summary>
sealed class Garbage
{
    /// <summary>A smaller amount is not worth the interruption.</summary>
    const long Least = 48 << 20;

    long known;

    /// <summary>
    /// Collects garbage and returns memory to the system. This interrupts the game for some hundredths of a second, or
    /// longer on a busy machine, so call it when nobody is playing. A background collection would not return memory.
    /// </summary>
    public void Return()
    {
        if (GC.GetTotalAllocatedBytes() - known < Least)
            return;
        known = GC.GetTotalAllocatedBytes();
        _ = Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            NativeMemory.Trim();
        });
    }
}
