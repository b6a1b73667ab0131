namespace Korvu.Server.PlayFab;

/// <summary>
/// Prevents outdated data in the game. If data is read while a change is in progress, the answer may be older than the
/// change. In that case, the data is read again after the change.
/// </summary>
public sealed class StaleReadGuard
{
    int startedChanges;

    /// <summary>The number of completed changes.</summary>
    public int CompletedChanges { get; private set; }

    public async Task<T> Change<T>(Func<Task<T>> request)
    {
        startedChanges++;
        try
        {
            return await request();
        }
        finally
        {
            CompletedChanges++;
        }
    }

    public async Task<T> Read<T>(Func<Task<T>> request)
    {
        while (true)
        {
            while (CompletedChanges != startedChanges)
                await World.Current.MainThread.NextFrame();
            var changesBefore = startedChanges;
            var answer = await request();
            if (startedChanges == changesBefore)
                return answer;
        }
    }
}
