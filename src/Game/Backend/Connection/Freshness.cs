namespace Korvu.Server.PlayFab;

/// <summary>
/// Answers overtake each other on their way. What is read while the server changes something may be older or newer than
/// that: it would undo what the game has just learnt, or count it twice. It is read again when the change has been
/// answered.
/// </summary>
public sealed class Freshness
{
    int begun;

    /// <summary>How many changes have been answered.</summary>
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
