using System.Collections;

namespace Korvu.Engine.Routines;

/// <summary>
/// A running sequence of steps, one or more a frame. Another routine can yield it to wait for its end.
/// </summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> steps = new();
    object? waitingFor;
    int resumeFrame;

    internal Routine(Component? owner, IEnumerator first)
    {
        Owner = owner;
        steps.Push(first);
    }

    /// <summary>One that never ran.</summary>
    public static Routine Ended { get; } = new(null, Array.Empty<object>().GetEnumerator()) { IsDone = true };

    public bool IsDone { get; private set; }

    /// <summary>What the routine threw, where that ended it.</summary>
    public Exception? Error { get; private set; }

    internal Component? Owner { get; }

    internal bool WaitsForEndOfFrame => !IsDone && waitingFor == Wait.EndOfFrame;

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        // Disposing runs the finally blocks of the iterators, the innermost first.
        while (steps.TryPop(out var level))
            (level as IDisposable)?.Dispose();
    }

    internal void Step(int frame, bool endOfFrame = false)
    {
        try
        {
            while (!IsDone && IsReady(frame, endOfFrame))
                Advance(frame);
        }
        catch (Exception error) when (error is not AssetException)
        {
            Error = error;
            Log.Unhandled(error);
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
        // A task that failed throws here, inside the routine that waited for it.
        if (waitingFor is Task task)
            task.GetAwaiter().GetResult();
        waitingFor = null;

        var level = steps.Peek();
        var moved = level.MoveNext();
        if (IsDone)
        {
            // It stopped itself; its finally blocks could not run while it did.
            (level as IDisposable)?.Dispose();
            return;
        }
        if (!moved)
        {
            steps.Pop();
            (level as IDisposable)?.Dispose();
            IsDone = steps.Count == 0;
        }
        else if (level.Current is IEnumerator nested)
        {
            steps.Push(nested);
        }
        else
        {
            waitingFor = level.Current;
            resumeFrame = waitingFor is null ? frame + 1 : frame;
        }
    }
}
