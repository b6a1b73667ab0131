namespace Korvu.Utilities;

/// <summary>
/// Keeps awaited code on the main thread from running between the steps of other such code. Whoever waits asks again
/// once a frame.
/// It protects against no other thread, and its holder must not take it twice.
/// </summary>
public sealed class MainThreadLock
{
    public bool LockActive { get; private set; }

    /// <summary>Where the holder took the lock.</summary>
    public string? LockStackTrace { get; private set; }

    /// <summary>Takes the lock; disposing the result gives it back.</summary>
    public async Task<IDisposable> Lock()
    {
        while (LockActive)
            await World.Current.MainThread.NextFrame();
        LockActive = true;
        LockStackTrace = System.Environment.StackTrace;
        return new UnlockOnDispose(this);
    }

    sealed class UnlockOnDispose(MainThreadLock mainThreadLock) : IDisposable
    {
        public void Dispose() => (mainThreadLock.LockActive, mainThreadLock.LockStackTrace) = (false, null);
    }
}
