/*
 * Selects the states of a simple machine by enum values, which a dictionary maps to states. The
 * enum overload of ChangeState looks up the state and hands it to the base class, which runs the
 * callbacks.
 */
namespace Quorvell.Utilities.StateMachine;

/// <summary>Currently unused.</summary>
public sealed class EnumDirectedStateMachine<E>(IReadOnlyDictionary<E, SimpleState> _enumValToState)
    : SimpleStateMachine where E : struct, Enum
{
    public EnumDirectedStateMachine(E _initialState, IReadOnlyDictionary<E, SimpleState> _enumValToState)
        : this(_enumValToState)
    {
        CurrentEnumState = _initialState;
        // The values are already equal here, so without this permission the first state would not
        // be entered.
        ChangeState(_initialState, _canTransitionToSelf: true);
    }

    public E CurrentEnumState { get; private set; }

    public void ChangeState(E _newState, bool _canTransitionToSelf = false)
    {
        if (CurrentEnumState.Equals(_newState) && !_canTransitionToSelf)
            return;
        if (!_enumValToState.TryGetValue(_newState, out var state))
        {
            QVLog.Error(
                $"Tried to switch to state [{_newState}]. But this state is undefined. "
                + $"Remaining in state [{CurrentEnumState}].");
            return;
        }
        // Set before the callbacks run, so they already see the new value.
        CurrentEnumState = _newState;
        ChangeState(state, _canTransitionToSelf);
    }
}
