namespace Korvu.Server.Rooms;

/// <summary>Processes requests with the same key in batches, one batch after another.</summary>
public sealed class BatchProcessor<TKey, TRequest, TResult>(Func<IReadOnlyList<TRequest>, Task<TResult[]>> process)
    where TKey : notnull
{
    // A key stays here while its requests are being processed, even if none are waiting.
    readonly Dictionary<TKey, List<(TRequest Request, TaskCompletionSource<TResult> Completion)>> waitingRequests = [];

    public Task<TResult> ProcessAsync(TKey key, TRequest request)
    {
        var completion = new TaskCompletionSource<TResult>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (waitingRequests)
        {
            if (waitingRequests.TryGetValue(key, out var requests))
            {
                requests.Add((request, completion));
                return completion.Task;
            }
            waitingRequests[key] = [(request, completion)];
        }
        _ = ProcessWaitingRequestsAsync(key);
        return completion.Task;
    }

    async Task ProcessWaitingRequestsAsync(TKey key)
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

    async Task ProcessBatchAsync(List<(TRequest Request, TaskCompletionSource<TResult> Completion)> batch)
    {
        try
        {
            var results = await process(batch.ConvertAll(static item => item.Request));
            for (var i = 0; i < results.Length; i++)
                batch[i].Completion.SetResult(results[i]);
        }
        catch (Exception error) when (batch.Count == 1)
        {
            batch[0].Completion.SetException(error);
        }
        catch (Exception)
        {
            // One bad request must not make the others fail, so each is tried again alone.
            foreach (var item in batch)
                await ProcessBatchAsync([item]);
        }
    }
}
