namespace Korvu.Utilities;

/// <summary>Knows the thread that runs the game, once that has said so.</summary>
public static class ThreadUtilities
{
    static Thread? engineMainThread;

    public static bool IsEngineMainThread => engineMainThread == Thread.CurrentThread;

    public static void RecordEngineMainThread() => engineMainThread = Thread.CurrentThread;
}
