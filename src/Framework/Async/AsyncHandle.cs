/*
 * Base class for work that ends once, in success or failure. Subclasses call Succeed, Fail or
 * Throw, of which only the first to complete has an effect; listeners can be added before or after
 * that. A routine can wait for the handle through KeepWaiting, and the After methods let
 * subclasses add their own steps.
 */
namespace Quorvell.Async;

/// <summary>Tells listeners how asynchronous work has ended. Currently unused.</summary>
public abstract class AsyncHandle : WaitCondition, IAsyncOperation
{
    Action? onComplete;
    Action? onSuccess;
    Action<string?>? onError;

    protected AsyncHandle(Action? _onComplete = null, Action? _onSuccess = null, Action<string?>? _onError = null) =>
        (onComplete, onSuccess, onError) = (_onComplete, _onSuccess, _onError);

    public bool Completed { get; private set; }

    public bool HadError { get; private set; }

    public string? Error { get; private set; }

    public Exception? Exception { get; private set; }

    /// <summary>Cancelled work can still complete.</summary>
    public bool Canceled { get; private set; }

    public sealed override bool KeepWaiting => !Completed;

    /// <summary>
    /// A listener that is added after completion is called at once and not stored.
    /// </summary>
    public event Action? OnComplete
    {
        add => AddListener(ref onComplete, value, callIfCompleted: true);
        remove => onComplete -= value;
    }

    public event Action? OnSuccess
    {
        add => AddListener(ref onSuccess, value, callIfCompleted: !HadError);
        remove => onSuccess -= value;
    }

    /// <summary>
    /// A late listener receives the stored error at once, or nothing if the work succeeded.
    /// </summary>
    public event Action<string?>? OnError
    {
        add
        {
            if (!Completed)
                onError += value;
            else if (HadError)
                value?.Invoke(Error);
        }
        remove => onError -= value;
    }

    /// <summary>
    /// Only marks the work and calls the hook. The handle keeps waiting until the subclass ends it
    /// with Succeed or Fail.
    /// </summary>
    public void Cancel()
    {
        if (Completed)
            return;
        Canceled = true;
        AfterCancellation();
    }

    protected void Succeed()
    {
        if (Completed)
            return;
        onComplete?.Invoke();
        onSuccess?.Invoke();
        AfterSuccess();
        // Set last, so that KeepWaiting stays true until the listeners and AfterSuccess have run.
        Completed = true;
    }

    protected void Fail(string? error, Exception? exception = null)
    {
        if (Completed)
            return;
        // The error is stored before the listeners run, so that those of onComplete, which get no
        // argument, can read it.
        HadError = true;
        Error = error;
        Exception = exception;
        onComplete?.Invoke();
        onError?.Invoke(error);
        AfterFailure();
        Completed = true;
    }

    /// <summary>
    /// Informs the listeners first and then throws to the caller. After completion it returns
    /// without throwing, so code behind a call can still be reached.
    /// </summary>
    protected void Throw(Exception exception)
    {
        if (Completed)
            return;
        Fail(exception.ToString(), exception);
        throw exception;
    }

    protected virtual void AfterSuccess() { }

    protected virtual void AfterFailure() { }

    protected virtual void AfterCancellation() { }

    /// <summary>
    /// The field is passed by reference because adding to a delegate creates a new one, which must
    /// be stored back.
    /// </summary>
    void AddListener(ref Action? listeners, Action? callback, bool callIfCompleted)
    {
        if (!Completed)
            listeners += callback;
        else if (callIfCompleted)
            callback?.Invoke();
    }
}
