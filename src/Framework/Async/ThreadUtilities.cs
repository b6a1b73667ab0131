namespace Korvu.Utilities;

public static class ThreadUtilities
{
    static Thread? engineMainThread;

    public static bool IsEngineMainThread => engineMainThread == Thread.CurrentThread;

    /// <summary>Must be called on the main thread when the game starts.</summary>
    public static void RecordEngineMainThread() => engineMainThread = Thread.CurrentThread;
}
