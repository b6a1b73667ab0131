/*
 * Fixes what happens when a state is entered, updated and left. The owning machine calls Enter,
 * Update and Exit, which keep the flag and the exit counter, raise the events and call the hooks
 * that subclasses override.
 */
namespace Quorvell.GameFramework;

public abstract class BaseState(string _name)
{
    StateMachine? stateMachine;

    public string Name { get; } = _name;

    public bool StateActive { get; set; }

    public StateMachine StateMachine =>
        stateMachine ?? throw new InvalidOperationException("State machine has not been set on this state");

    /// <summary>
    /// Lets asynchronous work notice that the state was left, even if it has been entered again
    /// since.
    /// </summary>
    internal int ExitCount { get; private set; }

    public event Action? Entered;

    public event Action? Exited;

    public void Enter(object? _payload)
    {
        StateActive = true;
        // Raised before OnEnter, so event listeners tied to this state are registered when its own
        // code runs.
        Entered?.Invoke();
        OnEnter(_payload);
    }

    public void Update() => OnUpdate();

    public void Exit()
    {
        StateActive = false;
        ExitCount++;
        Exited?.Invoke();
        OnExit();
    }

    protected virtual void OnEnter(object? _payload) { }

    protected virtual void OnUpdate() { }

    protected virtual void OnExit() { }

    internal virtual void SetStateMachine(StateMachine _stateMachine)
    {
        if (stateMachine is not null)
            throw new InvalidOperationException(
                $"State {Name} has been added to multiple state machines ({stateMachine.Name} and "
                + $"{_stateMachine.Name}), this is not allowed");
        stateMachine = _stateMachine;
    }
}
