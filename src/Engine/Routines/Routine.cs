/*
 * Runs an enumerator step by step and keeps nested enumerators on a stack, with the innermost on
 * top. Step advances the routine while the value it last yielded allows it, so several steps can
 * run in one frame. An error or Stop ends the whole stack and disposes its methods.
 */
using System.Collections;

namespace Korvu.Engine.Routines;

/// <summary>A method that runs over several frames.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> callStack = new();
    object? waitingFor;
    int resumeFrameNumber;

    internal Routine(Component? owner, IEnumerator steps)
    {
        Owner = owner;
        callStack.Push(steps);
    }

    /// <summary>
    /// Returned in place of a routine that could not start, so callers can still check IsDone.
    /// </summary>
    public static Routine DoneRoutine { get; } = new(null, Array.Empty<object>().GetEnumerator()) { IsDone = true };

    public bool IsDone { get; private set; }

    public Exception? Error { get; private set; }

    internal Component? Owner { get; }

    internal bool WaitsForEndOfFrame => !IsDone && waitingFor == Wait.EndOfFrame;

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        // Dispose runs the finally blocks of a method that has not ended.
        while (callStack.TryPop(out var method))
            (method as IDisposable)?.Dispose();
    }

    internal void Step(int frameNumber, bool isEndOfFrame = false)
    {
        try
        {
            // The end of a frame counts for one step only. A routine that yields EndOfFrame again
            // therefore waits for the next frame instead of looping here.
            for (; !IsDone && IsReady(frameNumber, isEndOfFrame); isEndOfFrame = false)
                RunToNextYield(frameNumber);
        }
        catch (Exception error) when (error is not AssetException)
        {
            Error = error;
            Log.UnhandledError(error);
            Stop();
        }
    }

    /// <summary>
    /// Values of an unknown kind do not delay the routine.
    /// </summary>
    bool IsReady(int frameNumber, bool isEndOfFrame) => waitingFor switch
    {
        null => frameNumber >= resumeFrameNumber,
        Routine other => other.IsDone,
        Task task => task.IsCompleted,
        WaitCondition condition => !condition.KeepWaiting,
        _ when waitingFor == Wait.EndOfFrame => isEndOfFrame,
        _ => true,
    };

    void RunToNextYield(int frameNumber)
    {
        // GetResult throws if the task has failed.
        if (waitingFor is Task task)
            task.GetAwaiter().GetResult();
        // With null and a resume frame that has been reached, the routine stays ready. A nested
        // method that starts or ends therefore continues in the same frame.
        waitingFor = null;

        var method = callStack.Peek();
        var hasNext = method.MoveNext();
        if (IsDone)
        {
            // Stop was called during MoveNext, so Dispose could not run the method's finally blocks until now.
            (method as IDisposable)?.Dispose();
            return;
        }
        if (!hasNext)
        {
            callStack.Pop();
            (method as IDisposable)?.Dispose();
            // Ends the routine only with the outermost method; otherwise the caller of the nested
            // method goes on.
            IsDone = callStack.Count == 0;
        }
        else if (method.Current is IEnumerator nested)
        {
            callStack.Push(nested);
        }
        else
        {
            waitingFor = method.Current;
            // A null yielded in frame 10 resumes in frame 11.
            resumeFrameNumber = waitingFor is null ? frameNumber + 1 : frameNumber;
        }
    }
}
