namespace Korvu.Utilities;

/// <summary>
/// Prevents async methods on the main thread from running at the same time. The lock does not protect against other
/// threads, and a method that holds the lock must not request it again.
/// </summary>
public sealed class MainThreadLock
{
    public bool LockActive { get; private set; }

    /// <summary>The stack trace of the method that holds the lock.</summary>
    public string? LockStackTrace { get; private set; }

    /// <summary>Waits until the lock is free, and takes it. Disposing the result releases it.</summary>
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
