/*
 * Carries the value of asynchronous work to callbacks, to OnSuccessResult listeners and to an
 * awaitable Task. The producer calls Complete or one of the Fail methods, which store Result and
 * then call the base class; AfterSuccess, AfterFailure and AfterCancellation settle the task. The
 * task source is made when Task is first read, so the work may end before or after that. FromTask
 * feeds an existing task into the same path.
 */
namespace Quorvell.Async;

/// <summary>Tells listeners how asynchronous work has ended, and with which result. Currently unused.</summary>
public sealed class AsyncResult<T> : AsyncHandle, IAsyncResult<T>
{
    Action<T>? onSuccessResult;
    TaskCompletionSource<T>? taskCompletionSource;

    public AsyncResult() { }

    public AsyncResult(Action? _onSuccess, Action<string?>? _onError = null) : base(null, _onSuccess, _onError) { }

    public AsyncResult(Action? _onComplete, Action? _onSuccess, Action<string?>? _onError = null)
        : base(_onComplete, _onSuccess, _onError) { }

    public AsyncResult(Action<T>? _onSuccess, Action<string?>? _onError = null) : this(null, _onSuccess, _onError) { }

    /// <summary>
    /// The base gets null as its success callback because the typed one needs the value and is
    /// called from AfterSuccess.
    /// </summary>
    public AsyncResult(Action? _onComplete, Action<T>? _onSuccess, Action<string?>? _onError = null)
        : base(_onComplete, null, _onError) => onSuccessResult = _onSuccess;

    public T? Result { get; private set; }

    public Task<T> Task
    {
        get
        {
            if (taskCompletionSource is null)
            {
                taskCompletionSource = MainThread.CreateCompletionSource<T>();
                // If the work ended before the task was first read, there was no source to settle
                // at that time, so it is done here.
                if (Completed)
                    SettleTask();
                else if (Canceled)
                    taskCompletionSource.SetCanceled();
            }
            return taskCompletionSource.Task;
        }
    }

    public event Action<T>? OnSuccessResult
    {
        add
        {
            // A listener added after success is called at once with the stored result; after a
            // failure it is dropped.
            if (!Completed)
                onSuccessResult += value;
            else if (!HadError)
                value?.Invoke(Result!);
        }
        remove => onSuccessResult -= value;
    }

    public static implicit operator Task<T>(AsyncResult<T> _result) => _result.Task;

    public static AsyncResult<T> CreateAlreadyCompleted(T _result) => new AsyncResult<T>().Complete(_result);

    public static AsyncResult<T> CreateAlreadyFailed(string _error, T? _result = default) =>
        new AsyncResult<T>().FailWithError(_error, _result);

    public static AsyncResult<T> FromTask(Task<T> _task) => FromTask(() => _task);

    public static AsyncResult<T> FromTask(Func<Task<T>> _task)
    {
        var handle = new AsyncResult<T>();
        // The function is called inside the try block of CompleteWithTask, so an exception thrown
        // before it returns a task also ends up in the handle.
        CompleteWithTask().FireAndForget();
        return handle;

        async Task CompleteWithTask()
        {
            try
            {
                handle.Complete(await _task());
            }
            catch (Exception error)
            {
                handle.FailWithException(error);
            }
        }
    }

    public AsyncResult<T> Complete(T _result)
    {
        // Result must be set before Succeed because AfterSuccess reads it. The check keeps the
        // first result if Complete is called again.
        if (!Completed)
            Result = _result;
        Succeed();
        return this;
    }

    public AsyncResult<T> FailWithError(string? _error, T? _result = default)
    {
        if (!Completed)
            Result = _result;
        Fail(_error);
        return this;
    }

    /// <summary>
    /// Marks the work as failed, then throws the exception. Returns only if the work was already complete.
    /// </summary>
    public AsyncResult<T> FailWithException(Exception _exec, T? _result = default)
    {
        if (!Completed)
            Result = _result;
        Throw(_exec);
        return this;
    }

    protected override void AfterSuccess()
    {
        onSuccessResult?.Invoke(Result!);
        SettleTask();
    }

    protected override void AfterFailure() => SettleTask();

    protected override void AfterCancellation() => taskCompletionSource?.TrySetCanceled();

    void SettleTask()
    {
        // If there is only an error text, the task gets an InvalidOperationException with that
        // text. The Try methods leave a task alone that is already settled or cancelled.
        if (HadError)
            taskCompletionSource?.TrySetException(Exception ?? new InvalidOperationException(Error));
        else
            taskCompletionSource?.TrySetResult(Result!);
    }
}
