namespace Korvu.Server.PlayFab;

/// <summary>
/// Prevents outdated data in the game. If data is read while a change is in progress, the answer may be older than the
/// change. In that case, the data is read again after the change.
/// </summary>
public sealed class StaleReadGuard
{
    int startedChangeCount;

    public int CompletedChangeCount { get; private set; }

    public async Task<T> RunChange<T>(Func<Task<T>> request)
    {
        startedChangeCount++;
        try
        {
            return await request();
        }
        finally
        {
            CompletedChangeCount++;
        }
    }

    public async Task<T> RunRead<T>(Func<Task<T>> request)
    {
        while (true)
        {
            while (CompletedChangeCount != startedChangeCount)
                await World.Current.MainThread.NextFrame();
            var countBefore = startedChangeCount;
            var answer = await request();
            if (startedChangeCount == countBefore)
                return answer;
        }
    }
}
