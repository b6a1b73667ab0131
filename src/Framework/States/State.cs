/*
 * Builds a state from optional delegates instead of a subclass; each receives the machine that
 * contains the state and can change its state.
 */
namespace Quorvell.GameFramework;

public sealed class State(
    string _name,
    StateMachine.StateDelegateOnEnter? _onEnter = null,
    StateMachine.StateDelegate? _onUpdate = null,
    StateMachine.StateDelegate? _onExit = null) : BaseState(_name)
{
    protected override void OnEnter(object? _payload) => _onEnter?.Invoke(StateMachine, _payload);

    protected override void OnUpdate() => _onUpdate?.Invoke(StateMachine);

    protected override void OnExit() => _onExit?.Invoke(StateMachine);
}
