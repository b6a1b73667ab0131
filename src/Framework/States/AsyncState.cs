/*
 * Starts its task or coroutine on entry and sets isComplete when the work ends. OnUpdate then asks
 * the owning machine to change to nextState, so the change happens in the machine's update and not
 * in the continuation of the task. Leaving the state stops a coroutine, while a task runs on and
 * its end is ignored.
 */
namespace Quorvell.GameFramework;

/// <summary>A state that runs a task or a coroutine and then changes to the next state.</summary>
public sealed class AsyncState : BaseState
{
    readonly Func<Task>? onEnterAsync;
    readonly Func<IEnumerator>? onEnterCoroutine;
    BaseState? nextState;
    Routine? runningCoroutine;
    float minTime;
    bool isComplete;

    public AsyncState(string _name, Func<Task> _onEnterAsync) : base(_name) => onEnterAsync = _onEnterAsync;

    public AsyncState(string _name, Func<IEnumerator> _onEnterCoroutine) : base(_name) =>
        onEnterCoroutine = _onEnterCoroutine;

    public Task onEnterAsyncTask { get; private set; } = Task.CompletedTask;

    /// <summary>Sets the minimum duration in seconds. A state with a coroutine ignores this minimum.</summary>
    public void SetMinimumTime(float _minTime) => minTime = _minTime;

    public void SetTransitionOnComplete(BaseState _transitionState) => nextState = _transitionState;

    protected override void OnEnter(object? _payload)
    {
        isComplete = false;
        if (onEnterAsync is not null)
            RunTask(onEnterAsync).FireAndForget();
        else if (onEnterCoroutine is not null)
            runningCoroutine = GlobalCoroutine.StartGlobalCoroutine(RunRoutine(onEnterCoroutine));
        else
            throw new InvalidOperationException("Async state has no valid callback");
    }

    protected override void OnUpdate()
    {
        // ChangeState needs a transition to nextState, which AddAsyncState of the machine adds.
        // Without a next state, this state stays until something else changes it.
        if (isComplete && nextState is not null)
            StateMachine.ChangeState(nextState);
    }

    protected override void OnExit()
    {
        GlobalCoroutine.StopGlobalCoroutine(runningCoroutine);
        runningCoroutine = null;
    }

    async Task RunTask(Func<Task> startTask)
    {
        var exitCountAtStart = ExitCount;
        var world = World.Current;
        // With a minimum of 2 seconds, a task of 0.5 seconds is followed by a delay of 1.5, one of
        // 3 seconds by none.
        var earliestEndTime = world.Clock.UnscaledNow + minTime;
        onEnterAsyncTask = startTask();
        await onEnterAsyncTask;
        if (earliestEndTime > world.Clock.UnscaledNow)
            await world.MainThread.Delay(earliestEndTime - world.Clock.UnscaledNow);
        // If the state was left meanwhile, even if entered again, the count differs, and the old
        // task must not complete the new visit.
        if (exitCountAtStart == ExitCount)
            isComplete = true;
    }

    IEnumerator RunRoutine(Func<IEnumerator> createCoroutine)
    {
        yield return createCoroutine();
        isComplete = true;
    }
}
