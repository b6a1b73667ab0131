/*
 * Lets a caller check how a piece of work has ended, subscribe to its end or cancel it.
 */
namespace Quorvell.Async;

/// <summary>Currently unused: the game uses tasks.</summary>
public interface IAsyncOperation
{
    bool Completed { get; }

    bool HadError { get; }

    string? Error { get; }

    Exception? Exception { get; }

    bool Canceled { get; }

    event Action? OnComplete;

    event Action? OnSuccess;

    event Action<string?>? OnError;

    void Cancel();
}
