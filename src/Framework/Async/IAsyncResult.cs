namespace Quorvell.Async;

/// <summary>Work that yields something in the end.</summary>
public interface IAsyncResult<T> : IAsyncOperation
{
    T? Result { get; }

    Task<T> Task { get; }

    event Action<T>? OnSuccessResult;
}
