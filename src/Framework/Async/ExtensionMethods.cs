/*
 * Chains tasks and bridges them to AsyncResult. Each Then awaits its task before it calls the
 * callback, so after a failure or cancellation the callback is skipped and the exception reaches
 * whoever awaits the returned task.
 */
namespace Quorvell.Async;

public static class ExtensionMethods
{
    public static void FireAndForget(this Task _task) => _task.Forget();

    public static AsyncResult<T> AsAsyncResult<T>(this Task<T> _task) => AsyncResult<T>.FromTask(_task);

    /// <summary>
    /// The callback's own task is awaited too, so the caller gets a TOut and not a nested task.
    /// </summary>
    public static async Task<TOut> Then<TIn, TOut>(this Task<TIn> _task, Func<TIn, Task<TOut>> _callback) =>
        await _callback(await _task);

    public static async Task Then<TIn>(this Task<TIn> _task, Action<TIn> _callback) => _callback(await _task);

    public static async Task<TOut> Then<TOut>(this Task _task, Func<Task<TOut>> _callback)
    {
        await _task;
        return await _callback();
    }

    public static async Task Then(this Task _task, Action _callback)
    {
        await _task;
        _callback();
    }
}
