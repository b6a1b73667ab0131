namespace Korvu.Utilities;

/// <summary>Knows which thread is the main thread, once that thread has registered itself.</summary>
public static class ThreadUtilities
{
    static Thread? engineMainThread;

    public static bool IsEngineMainThread => engineMainThread == Thread.CurrentThread;

    public static void RecordEngineMainThread() => engineMainThread = Thread.CurrentThread;
}
