/*
 * Adds the typed result to an operation, as value, task and event.
 */
namespace Quorvell.Async;

/// <summary>Currently unused.</summary>
public interface IAsyncResult<T> : IAsyncOperation
{
    T? Result { get; }

    Task<T> Task { get; }

    event Action<T>? OnSuccessResult;
}
