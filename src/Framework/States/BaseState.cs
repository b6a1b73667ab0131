namespace Quorvell.GameFramework;

/// <summary>A state with a name in a <see cref="GameFramework.StateMachine"/>.</summary>
public abstract class BaseState(string _name)
{
    StateMachine? stateMachine;

    public string Name { get; } = _name;

    public bool StateActive { get; set; }

    /// <summary>The machine that contains this state.</summary>
    public StateMachine StateMachine =>
        stateMachine ?? throw new InvalidOperationException("State machine has not been set on this state");

    /// <summary>
    /// How often the state has been exited. Asynchronous code uses this number to notice that the state was exited
    /// while the code waited.
    /// </summary>
    internal int ExitCount { get; private set; }

    /// <summary>Raised when the state is entered, before <see cref="OnEnter"/> runs.</summary>
    public event Action? Entered;

    public event Action? Exited;

    public void Enter(object? _payload)
    {
        StateActive = true;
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
