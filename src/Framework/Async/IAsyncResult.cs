namespace Quorvell.Async;

/// <summary>Asynchronous work with a result. Currently unused: the game uses tasks.</summary>
public interface IAsyncResult<T> : IAsyncOperation
{
    T? Result { get; }

    Task<T> Task { get; }

    event Action<T>? OnSuccessResult;
}
