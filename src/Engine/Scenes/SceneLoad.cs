/*
 * Represents one requested scene load, which callers can await. World marks it ready, waits for
 * AllowActivation, builds the scene and then calls either Finish or Fail.
 */
using System.Runtime.CompilerServices;

namespace Korvu.Engine.Scenes;

public sealed class SceneLoad
{
    readonly TaskCompletionSource completion = Tasks.MainThread.CreateCompletionSource();

    internal SceneLoad(string name, bool additive)
    {
        SceneName = name;
        IsAdditive = additive;
    }

    public string SceneName { get; }

    public bool AllowActivation { get; set; } = true;

    /// <summary>Stays at 0.9 until <see cref="AllowActivation"/> is true.</summary>
    public float Progress { get; private set; }

    /// <summary>
    /// This is also true after Fail, with Progress still at 0.9.
    /// </summary>
    public bool IsDone => completion.Task.IsCompleted;

    internal bool IsAdditive { get; }

    public TaskAwaiter GetAwaiter() => completion.Task.GetAwaiter();

    internal void MarkReadyToActivate() => Progress = 0.9f;

    internal void Finish()
    {
        // Progress is set first, so that awaiting code already sees 1.
        Progress = 1;
        completion.SetResult();
    }

    internal void Fail(Exception error) => completion.SetException(error);
}
