namespace Korvu.Engine.Diagnostics;

sealed class MemoryCleanup
{
    const long MinBytesAllocatedSinceLastCleanup = 48 << 20;

    long allocatedBytesAtLastCleanup;

    /// <summary>Interrupts the game for some hundredths of a second, so call it only when nobody is playing.</summary>
    public void Run()
    {
        if (GC.GetTotalAllocatedBytes() - allocatedBytesAtLastCleanup < MinBytesAllocatedSinceLastCleanup)
            return;
        allocatedBytesAtLastCleanup = GC.GetTotalAllocatedBytes();
        _ = Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            NativeMemory.ReturnFreedMemoryToSystem();
        });
    }
}
