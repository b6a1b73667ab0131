namespace Korvu.Engine.Diagnostics;

/// <summary>
/// What is left behind by loading. The collector lets it lie as long as the machine has memory to spare, which players
/// see as the size of the game.
/// </summary>
sealed class Garbage
{
    /// <summary>Less than this is not worth the halt.</summary>
    const long Least = 48 << 20;

    long known;

    /// <summary>
    /// Gives it back to the system. This halts the game for a few hundredths of a second, and a busy machine for
    /// longer, so it is for a moment when nobody plays and everything has been painted. A collection beside the game
    /// would give back nothing.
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
