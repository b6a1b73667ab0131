/*
 * Lets the code that does some work report how it ended through Complete, FailWithError or
 * FailWithException, which pass the outcome to the inherited Succeed, Fail and Throw. These
 * methods return the same object, so creating and ending an operation fits into one expression.
 */
namespace Quorvell.Async;

/// <summary>Currently unused.</summary>
public sealed class AsyncOperation : AsyncHandle
{
    public AsyncOperation() { }

    /// <summary>
    /// The first parameter here is the success callback; a callback for completion needs the
    /// constructor with three parameters.
    /// </summary>
    public AsyncOperation(Action? _onSuccess, Action<string?>? _onError = null) : this(null, _onSuccess, _onError) { }

    public AsyncOperation(Action? _onComplete, Action? _onSuccess, Action<string?>? _onError = null)
        : base(_onComplete, _onSuccess, _onError) { }

    public static AsyncOperation CreateAlreadyCompleted() => new AsyncOperation().Complete();

    public static AsyncOperation CreateAlreadyFailed(string _error) => new AsyncOperation().FailWithError(_error);

    public AsyncOperation Complete()
    {
        Succeed();
        return this;
    }

    public AsyncOperation FailWithError(string? _error)
    {
        Fail(_error);
        return this;
    }

    /// <summary>Fails and then throws the exception, but does nothing if the operation is already complete.</summary>
    public AsyncOperation FailWithException(Exception _exec)
    {
        Throw(_exec);
        return this;
    }
}
