/*
 * Adds the asynchronous side of the state machine: states that run a task, and state changes that
 * wait for transition callbacks. The private ChangeStateAsync runs the callbacks of the matching
 * transitions in turn and only then switches, as long as the old state has not been left. The
 * public ChangeStateAsync and the methods that return to the previous state end there.
 */
namespace Quorvell.GameFramework;

public sealed partial class StateMachine
{
    public StateMachine AddAsyncState(AsyncState _asyncState, StateRef _nextState, Action? _onTransition = null,
        string? _transitionName = null)
    {
        // Throws if the machine does not contain the next state.
        ResolveContainedState(_nextState);
        AddState(_asyncState);
        return AddAsyncState(_asyncState.Name, _nextState, _onTransition, _transitionName);
    }

    /// <summary>Sets the next state for an asynchronous state that the machine already contains.</summary>
    public StateMachine AddAsyncState(string _asyncState, StateRef _nextState, Action? _onTransition = null,
        string? _transitionName = null)
    {
        var state = ResolveContainedState(_asyncState) as AsyncState
            ?? throw new InvalidOperationException(_asyncState + " state is not an AsyncState");
        state.SetTransitionOnComplete(ResolveContainedState(_nextState));
        // No condition, because the AsyncState calls ChangeState itself when its work is done, and
        // that call needs this transition.
        return AddTransition(state, _nextState, _condition: null, _onTransition, _transitionName);
    }

    public Task ChangeStateAsync(StateRef _state, object? _payload = null, bool _eventTrigger = false) =>
        ChangeStateAsync(_state.State ?? GetStateByName(_state.Name), _payload, _eventTrigger);

    public async Task ReturnToPreviousStateAsync()
    {
        // Going back is an ordinary change, so a transition from the current state to the previous
        // one must exist.
        if (PreviousState is null)
            QVLog.Warning(
                "Tried returning to the Previous State. However, no Previous State has been assigned.", $"FSM {Name}");
        else
            await ChangeStateAsync(PreviousState);
    }

    public void ReturnToPreviousState() => ReturnToPreviousStateAsync().FireAndForget();

    public Task WaitEnterStateAsync(StateRef _state)
    {
        return WaitFor(_state.State ?? GetStateByName(_state.Name));

        async Task WaitFor(BaseState state)
        {
            // Checked once per frame, so the wait ends only when the state is current at such a
            // check, at once if it already is.
            while (CurrentState != state)
                await World.Current.MainThread.NextFrame();
        }
    }

    async Task ChangeStateAsync(BaseState target, object? payload, bool isEventTriggered)
    {
        foreach (var transition in GetTransitionsTo(target, isEventTriggered))
        {
            LogStateChange(transition);
            // False means that the old state was left during the callback, and a switch now would
            // override the change made since.
            var isTransitionStillValid = await RunCallback(transition);
            if (!isTransitionStillValid)
                return;
        }
        SwitchTo(target, payload);
    }
}
