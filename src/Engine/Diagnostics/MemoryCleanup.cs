namespace Korvu.Engine.Diagnostics;

/// <summary>
/// Returns unused memory to the system after loading. By default, the garbage collector keeps it until memory runs
/// short.
/// </summary>
sealed class MemoryCleanup
{
    /// <summary>
    /// If the game has allocated less since the last cleanup, another cleanup is not worth the interruption.
    /// </summary>
    const long MinAllocatedBytes = 48 << 20;

    long allocatedAtLastCleanup;

    /// <summary>
    /// Collects garbage and returns memory to the system. This interrupts the game for some hundredths of a second, or
    /// longer on a busy machine, so call it when nobody is playing.
    /// </summary>
    public void Run()
    {
        if (GC.GetTotalAllocatedBytes() - allocatedAtLastCleanup < MinAllocatedBytes)
            return;
        allocatedAtLastCleanup = GC.GetTotalAllocatedBytes();
        _ = Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            NativeMemory.Trim();
        });
    }
}
