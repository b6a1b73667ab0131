using System.Collections;

namespace Korvu.Engine.Routines;

/// <summary>A method that runs over several frames. Another routine can yield it to wait for its end.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> callStack = new();
    object? waitingFor;
    int resumeFrame;

    internal Routine(Component? owner, IEnumerator steps)
    {
        Owner = owner;
        callStack.Push(steps);
    }

    /// <summary>A routine that has already ended.</summary>
    public static Routine Ended { get; } = new(null, Array.Empty<object>().GetEnumerator()) { IsDone = true };

    public bool IsDone { get; private set; }

    /// <summary>The exception that ended the routine, if any.</summary>
    public Exception? Error { get; private set; }

    internal Component? Owner { get; }

    internal bool WaitsForEndOfFrame => !IsDone && waitingFor == Wait.EndOfFrame;

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        // This runs the finally blocks of all nested methods, starting with the innermost one.
        while (callStack.TryPop(out var method))
            (method as IDisposable)?.Dispose();
    }

    internal void Step(int frame, bool endOfFrame = false)
    {
        try
        {
            for (; !IsDone && IsReady(frame, endOfFrame); endOfFrame = false)
                Advance(frame);
        }
        catch (Exception error) when (error is not AssetException)
        {
            Error = error;
            Log.UnhandledError(error);
            Stop();
        }
    }

    bool IsReady(int frame, bool endOfFrame) => waitingFor switch
    {
        null => frame >= resumeFrame,
        Routine other => other.IsDone,
        Task task => task.IsCompleted,
        WaitCondition condition => !condition.KeepWaiting,
        _ when waitingFor == Wait.EndOfFrame => endOfFrame,
        _ => true,
    };

    void Advance(int frame)
    {
        // If the task has failed, this throws its exception, which ends the routine.
        if (waitingFor is Task task)
            task.GetAwaiter().GetResult();
        waitingFor = null;

        var method = callStack.Peek();
        var hasNext = method.MoveNext();
        if (IsDone)
        {
            // The method has stopped its own routine, but Stop cannot run the finally blocks of a running method.
            (method as IDisposable)?.Dispose();
            return;
        }
        if (!hasNext)
        {
            callStack.Pop();
            (method as IDisposable)?.Dispose();
            IsDone = callStack.Count == 0;
        }
        else if (method.Current is IEnumerator nested)
        {
            callStack.Push(nested);
        }
        else
        {
            waitingFor = method.Current;
            resumeFrame = waitingFor is null ? frame + 1 : frame;
        }
    }
}
