/*
 * Compares the number of started and completed changes to decide whether a read can be trusted to
 * be current. Changes go through TrackChange and reads through ReadLatest; a change made outside
 * TrackChange goes unnoticed.
 */
namespace Korvu.Server.PlayFab;

/// <summary>Repeats a read if the player's data changes during the read.</summary>
public sealed class DataChangeTracker
{
    int startedChangeCount;

    public int CompletedChangeCount { get; private set; }

    public async Task<T> TrackChange<T>(Func<Task<T>> request)
    {
        startedChangeCount++;
        try
        {
            return await request();
        }
        finally
        {
            // Failed changes count as completed too, otherwise ReadLatest would wait forever.
            CompletedChangeCount++;
        }
    }

    public async Task<T> ReadLatest<T>(Func<Task<T>> request)
    {
        while (true)
        {
            while (CompletedChangeCount != startedChangeCount)
                await World.Current.MainThread.NextFrame();
            var changeCountBefore = startedChangeCount;
            var answer = await request();
            // A change that began during the request makes the counts differ, for example 3 before
            // and 4 after, and the answer is dropped.
            if (startedChangeCount == changeCountBefore)
                return answer;
        }
    }
}
