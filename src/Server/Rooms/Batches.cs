namespace Korvu.Server.Rooms;

/// <summary>
/// Does together what is asked for at the same moment and belongs together by its key: what comes while some is being
/// done makes up the next batch. Nobody waits for more than two.
/// </summary>
public sealed class Batches<TKey, TRequest, TResult>(Func<IReadOnlyList<TRequest>, Task<TResult[]>> work)
    where TKey : notnull
{
    readonly Dictionary<TKey, List<(TRequest Request, TaskCompletionSource<TResult> Answer)>> waiting = [];

    public Task<TResult> DoAsync(TKey key, TRequest request)
    {
        var answer = new TaskCompletionSource<TResult>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (waiting)
        {
            if (waiting.TryGetValue(key, out var others))
            {
                others.Add((request, answer));
                return answer.Task;
            }
            waiting[key] = [(request, answer)];
        }
        _ = WorkOffAsync(key);
        return answer.Task;
    }

    async Task WorkOffAsync(TKey key)
    {
        while (true)
        {
            List<(TRequest, TaskCompletionSource<TResult>)> batch;
            lock (waiting)
            {
                batch = waiting[key];
                if (batch.Count == 0)
                {
                    waiting.Remove(key);
                    return;
                }
                waiting[key] = [];
            }
            await WorkAsync(batch);
        }
    }

    async Task WorkAsync(List<(TRequest Request, TaskCompletionSource<TResult> Answer)> batch)
    {
        try
        {
            var results = await work(batch.ConvertAll(static item => item.Request));
            for (var i = 0; i < results.Length; i++)
                batch[i].Answer.SetResult(results[i]);
        }
        catch (Exception error) when (batch.Count == 1)
        {
            batch[0].Answer.SetException(error);
        }
        catch (Exception)
        {
            // The others must not suffer from the one that cannot be done.
            foreach (var item in batch)
                await WorkAsync([item]);
        }
    }
}
