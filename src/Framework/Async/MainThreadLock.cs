namespace Korvu.Utilities;

/// <summary>
/// Lets async methods on the main thread wait for each other. A method that holds the lock must not call
/// <see cref="Lock"/> again, because it would wait forever.
/// </summary>
public sealed class MainThreadLock
{
    public bool LockActive { get; private set; }

    public string? LockStackTrace { get; private set; }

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
