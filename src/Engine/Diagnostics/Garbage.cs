namespace Korvu.Engine.Diagnostics;

/// <summary>
/// What is left behind by loading. The collector lets it lie as long as the machine has memory to spare, which players see as the size of the
/// game.
/// </summary>
sealed class Garbage
{
    /// <summary>Less than this is not worth the work.</summary>
    const long Least = 48 << 20;

    long known;

    /// <summary>Gives it back to the system, beside the game. One that compacts at once halts a busy machine for seconds.</summary>
    public void Return()
    {
        if (GC.GetTotalAllocatedBytes() - known < Least)
            return;
        known = GC.GetTotalAllocatedBytes();
        _ = Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
            NativeMemory.Trim();
        });
    }
}
