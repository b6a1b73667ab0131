namespace Korvu.Server.Rooms;

/// <summary>
/// Collects requests with the same key and processes them together. While a batch is being processed, new requests wait
/// for the next batch.
/// </summary>
public sealed class BatchProcessor<TKey, TRequest, TResult>(Func<IReadOnlyList<TRequest>, Task<TResult[]>> process)
    where TKey : notnull
{
    /// <summary>
    /// The requests that wait for the next batch. A key stays here as long as any of its requests are being processed.
    /// </summary>
    readonly Dictionary<TKey, List<(TRequest Request, TaskCompletionSource<TResult> Result)>> waitingRequests = [];

    public Task<TResult> RunAsync(TKey key, TRequest request)
    {
        var result = new TaskCompletionSource<TResult>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (waitingRequests)
        {
            if (waitingRequests.TryGetValue(key, out var requests))
            {
                requests.Add((request, result));
                return result.Task;
            }
            waitingRequests[key] = [(request, result)];
        }
        _ = ProcessAllAsync(key);
        return result.Task;
    }

    async Task ProcessAllAsync(TKey key)
    {
        while (true)
        {
            List<(TRequest, TaskCompletionSource<TResult>)> batch;
            lock (waitingRequests)
            {
                batch = waitingRequests[key];
                if (batch.Count == 0)
                {
                    waitingRequests.Remove(key);
                    return;
                }
                waitingRequests[key] = [];
            }
            await ProcessBatchAsync(batch);
        }
    }

    async Task ProcessBatchAsync(List<(TRequest Request, TaskCompletionSource<TResult> Result)> batch)
    {
        try
        {
            var results = await process(batch.ConvertAll(static item => item.Request));
            for (var i = 0; i < results.Length; i++)
                batch[i].Result.SetResult(results[i]);
        }
        catch (Exception error) when (batch.Count == 1)
        {
            batch[0].Result.SetException(error);
        }
        catch (Exception)
        {
            // One bad request must not make the others fail, so each is tried again alone.
            foreach (var item in batch)
                await ProcessBatchAsync([item]);
        }
    }
}
