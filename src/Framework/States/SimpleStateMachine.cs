namespace Quorvell.Utilities.StateMachine;

/// <summary>
/// A simple state machine without declared transitions. Its owner must update it in each frame. Currently unused: the
/// game uses <c>StateMachine</c>.
/// </summary>
public class SimpleStateMachine
{
    public SimpleStateMachine(SimpleState _initialState) => ChangeState(_initialState);

    protected SimpleStateMachine() { }

    public SimpleState? CurrentState { get; private set; }

    public SimpleState? PreviousState { get; private set; }

    /// <summary>The time since the last state change, in seconds of game time.</summary>
    public float TimeSpentInCurrentState { get; private set; }

    public void ChangeState(SimpleState? _state, bool _canTransitionToSelf = true)
    {
        if (!CanTransitionToState(_state, _canTransitionToSelf))
            return;
        PreviousState = CurrentState;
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

    protected bool CanTransitionToState(SimpleState? _state, bool _canTransitionToSelf = true) =>
        _canTransitionToSelf || !ReferenceEquals(_state, CurrentState);
}
