namespace Quorvell.GameFramework;

/// <summary>
/// A state that runs a task when it is entered, and ends when the task has completed. It can have a minimum duration,
/// for example to show a loading screen long enough.
/// </summary>
public sealed class AsyncState : BaseState
{
    readonly Func<Task>? onEnterAsync;
    readonly Func<IEnumerator>? onEnterCoroutine;
    BaseState? transitionOnComplete;
    Routine? callbackCoroutine;
    float minTime;
    bool isComplete;

    public AsyncState(string _name, Func<Task> _onEnterAsync) : base(_name) => onEnterAsync = _onEnterAsync;

    public AsyncState(string _name, Func<IEnumerator> _onEnterCoroutine) : base(_name) =>
        onEnterCoroutine = _onEnterCoroutine;

    /// <summary>The task of the latest visit.</summary>
    public Task onEnterAsyncTask { get; private set; } = Task.CompletedTask;

    /// <summary>Sets the minimum duration of a visit with a task, in real seconds.</summary>
    public void SetMinimumTime(float _minTime) => minTime = _minTime;

    public void SetTransitionOnComplete(BaseState _transitionState) => transitionOnComplete = _transitionState;

    protected override void OnEnter(object? _payload)
    {
        isComplete = false;
        if (onEnterAsync is not null)
            RunTask(onEnterAsync).FireAndForget();
        else if (onEnterCoroutine is not null)
            callbackCoroutine = GlobalCoroutine.StartGlobalCoroutine(RunRoutine(onEnterCoroutine));
        else
            throw new InvalidOperationException("Async state has no valid callback");
    }

    protected override void OnUpdate()
    {
        if (isComplete && transitionOnComplete is not null)
            StateMachine.ChangeState(transitionOnComplete);
    }

    protected override void OnExit()
    {
        GlobalCoroutine.StopGlobalCoroutine(callbackCoroutine);
        callbackCoroutine = null;
    }

    async Task RunTask(Func<Task> work)
    {
        var visit = ExitCount;
        var world = World.Current;
        var end = world.Clock.RealNow + minTime;
        onEnterAsyncTask = work();
        await onEnterAsyncTask;
        if (end > world.Clock.RealNow)
            await world.MainThread.Delay(end - world.Clock.RealNow);
        // The task continues when the state is exited, so it must not affect a later visit.
        if (visit == ExitCount)
            isComplete = true;
    }

    IEnumerator RunRoutine(Func<IEnumerator> work)
    {
        yield return work();
        isComplete = true;
    }
}
