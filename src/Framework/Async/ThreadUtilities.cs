namespace Korvu.Utilities;

/// <summary>Tells whether code runs on the main thread, which must register itself first.</summary>
public static class ThreadUtilities
{
    static Thread? engineMainThread;

    public static bool IsEngineMainThread => engineMainThread == Thread.CurrentThread;

    public static void RecordEngineMainThread() => engineMainThread = Thread.CurrentThread;
}
