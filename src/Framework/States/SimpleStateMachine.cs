/*
 * Keeps one current state and runs its optional callbacks, each of which receives the machine.
 * ChangeState leaves the old state and enters the new one; Update adds the frame time and then
 * updates the current state.
 */
namespace Quorvell.Utilities.StateMachine;

/// <summary>A state machine whose owner must call <see cref="Update"/> in each frame. Currently unused.</summary>
public class SimpleStateMachine
{
    public SimpleStateMachine(SimpleState _initialState) => ChangeState(_initialState);

    protected SimpleStateMachine() { }

    public SimpleState? CurrentState { get; private set; }

    public SimpleState? PreviousState { get; private set; }

    public float TimeSpentInCurrentState { get; private set; }

    public void ChangeState(SimpleState? _state, bool _canTransitionToSelf = true)
    {
        if (!CanTransitionToState(_state, _canTransitionToSelf))
            return;
        PreviousState = CurrentState;
        // Exit still sees the old state as current and its full time; Enter sees the new state and
        // a time of zero.
        CurrentState?.Exit?.Invoke(this);
        CurrentState = _state;
        TimeSpentInCurrentState = 0;
        _state?.Enter?.Invoke(this);
    }

    public void Update()
    {
        TimeSpentInCurrentState += World.Current.Clock.Delta;
        CurrentState?.Update?.Invoke(this);
    }

    /// <summary>
    /// States are compared by reference, because records with equal delegates would otherwise count
    /// as the same state.
    /// </summary>
    protected bool CanTransitionToState(SimpleState? _state, bool _canTransitionToSelf = true) =>
        _canTransitionToSelf || !ReferenceEquals(_state, CurrentState);
}
