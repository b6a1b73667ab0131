namespace Quorvell.Async;

/// <summary>Asynchronous work that other code can wait for. The game itself uses tasks instead.</summary>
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
