namespace Korvu.Server.PlayFab;

/// <summary>
/// Prevents outdated data. If data is read while a change is in progress, the answer may be older than the change and
/// would undo it in the game. In that case, the data is read again after the change.
/// </summary>
public sealed class Freshness
{
    int begun;

    /// <summary>The number of completed changes.</summary>
    public int Changes { get; private set; }

    public async Task<T> Change<T>(Func<Task<T>> ask)
    {
        begun++;
        try
        {
            return await ask();
        }
        finally
        {
            Changes++;
        }
    }

    public async Task<T> Read<T>(Func<Task<T>> ask)
    {
        while (true)
        {
            while (Changes != begun)
                await World.Current.MainThread.NextFrame();
            var known = begun;
            var answer = await ask();
            if (begun == known)
                return answer;
        }
    }
}
