namespace Korvu.Engine.Diagnostics;

/// <summary>
/// Returns unused memory to the system after loading. Otherwise the garbage collector keeps it while enough memory is
/// free, and the game seems larger than it is.
/// </summary>
sealed class MemoryCleanup
{
    /// <summary>After fewer allocations, a cleanup is not worth the interruption.</summary>
    const long MinAllocated = 48 << 20;

    long allocatedBefore;

    /// <summary>
    /// Collects garbage and returns memory to the system. This interrupts the game for some hundredths of a second, or
    /// longer on a busy machine, so call it when nobody is playing. A background collection would not return memory.
    /// </summary>
    public void Run()
    {
        if (GC.GetTotalAllocatedBytes() - allocatedBefore < MinAllocated)
            return;
        allocatedBefore = GC.GetTotalAllocatedBytes();
        _ = Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            NativeMemory.Trim();
        });
    }
}
