namespace Quorvell.GameFramework;

/// <summary>
/// A state machine with named states and transitions between them. A machine can itself be a state of another machine:
/// it then starts when it is entered and stops when it is exited. Updating the outer machine also updates the inner
/// one.
/// </summary>
public sealed partial class StateMachine : BaseState
{
    readonly OrderedDictionary<string, BaseState> states = [];
    readonly TransitionTable transitions = new();
    readonly TransitionTable eventTransitions = new();

    /// <summary>Transitions whose asynchronous callbacks are still running.</summary>
    readonly HashSet<Transition> runningTransitions = [];

    readonly StateDelegateOnEnter? onEnter;
    readonly StateDelegate? onUpdate;
    readonly StateDelegate? onExit;
    LogLevel logLevel;

    /// <summary>
    /// The callbacks only run if this machine is a state of another machine. They receive that other machine.
    /// </summary>
    public StateMachine(
        string _name, StateDelegateOnEnter? _onEnter = null, StateDelegate? _onUpdate = null,
        StateDelegate? _onExit = null)
        : base(_name) => (onEnter, onUpdate, onExit) = (_onEnter, _onUpdate, _onExit);

    public delegate void StateDelegateOnEnter(StateMachine _stateMachine, object? _payload);

    public delegate void StateDelegate(StateMachine _stateMachine);

    /// <summary>The current state. It does not change when the machine stops.</summary>
    public BaseState? CurrentState { get; private set; }

    public BaseState? PreviousState { get; private set; }

    /// <summary>The state that the machine changes to. After the change, it is the current state.</summary>
    public BaseState? NextState { get; private set; }

    public BaseState? StartState { get; private set; }

    public IEnumerable<BaseState> States => states.Values;

    /// <summary>All transitions that are neither global nor triggered by events.</summary>
    public IEnumerable<Transition> Transitions =>
        transitions.BySourceState.Values.SelectMany(byTarget => byTarget.Values).SelectMany(list => list);

    /// <summary>The names of all nested current states, such as "Hub.MainMenu".</summary>
    public string CurrentStatePath => CurrentState switch
    {
        null => "<None>",
        StateMachine nested => $"{nested.Name}.{nested.CurrentStatePath}",
        _ => CurrentState.Name,
    };

    bool IsVerbose => logLevel == LogLevel.Verbose;

    /// <summary>Raised with the new state after each state change.</summary>
    public event Action<BaseState>? OnStateEntered;

    public StateMachine AddState(BaseState _state)
    {
        if (!states.TryAdd(_state.Name, _state))
            throw new InvalidOperationException("State machine already contains a state with name: " + _state.Name);
        _state.SetStateMachine(this);
        return this;
    }

    public StateMachine SetStartState(StateRef _state)
    {
        StartState = RequireState(_state);
        return this;
    }

    /// <summary>
    /// Adds a transition. If it has a condition, the machine takes it automatically as soon as the condition is true.
    /// Otherwise the machine only takes it when <see cref="ChangeState"/> is called.
    /// </summary>
    public StateMachine AddTransition(
        StateRef _from, StateRef _to, Func<bool>? _condition = null, Action? _onTransition = null, string? _name = null,
        bool _isEventTriggeredTransition = false) =>
        AddTransition(new Transition(RequireState(_from), RequireState(_to), _condition, _onTransition, null, _name),
            _isEventTriggeredTransition);

    public StateMachine AddTransition(
        StateRef _from, StateRef _to, Func<bool>? _condition, Func<Task> _onTransitionAsync, string? _name = null,
        bool _isEventTriggeredTransition = false) =>
        AddTransition(new Transition(RequireState(_from), RequireState(_to), _condition, null,
            _onTransitionAsync, _name),
            _isEventTriggeredTransition);

    /// <summary>
    /// Adds a transition that the machine takes in the first update after it enters <paramref name="_from"/>.
    /// </summary>
    public StateMachine AddImmediateTransition(StateRef _from, StateRef _to, Action? _onTransition = null,
        string? _name = null) =>
        AddTransition(_from, _to, static () => true, _onTransition, _name);

    public StateMachine AddImmediateTransition(StateRef _from, StateRef _to, Func<Task> _onTransitionAsync,
        string? _name = null) =>
        AddTransition(_from, _to, static () => true, _onTransitionAsync, _name);

    /// <summary>
    /// Adds a transition that is possible from every state. Each state can be the target of only one such transition.
    /// </summary>
    public StateMachine AddGlobalTransition(
        StateRef _to, Func<bool>? _condition = null, Action? _onTransition = null, string? _name = null,
        bool _isEventTriggeredTransition = false)
    {
        var target = RequireState(_to);
        var transition = new Transition(null, target, _condition, _onTransition, null, _name);
        if (!GetTable(_isEventTriggeredTransition).Global.TryAdd(target, transition))
            throw new InvalidOperationException("A global transition has already been defined for state: "
                + target.Name);
        return this;
    }

    /// <summary>
    /// Removes the transitions from one state to another, except those that are triggered by events.
    /// </summary>
    public StateMachine RemoveAllTransitions(StateRef _from, StateRef _to)
    {
        var (from, to) = (_from.State ?? RequireState(_from), _to.State ?? RequireState(_to));
        if (transitions.BySourceState.TryGetValue(from, out var byTarget))
            byTarget.Remove(to);
        return this;
    }

    public void SetLogLevel(LogLevel _logLevel, bool _recursive = true)
    {
        logLevel = _logLevel;
        if (!_recursive)
            return;
        foreach (var nested in States.OfType<StateMachine>())
            nested.SetLogLevel(_logLevel);
    }

    public void StartStateMachine(object? _payload = null)
    {
        if (StartState is null)
            throw new InvalidOperationException("No start state set on state machine");
        if (IsVerbose)
            LogVerbose("Start");
        SwitchTo(StartState, _payload);
    }

    /// <summary>
    /// Takes the first transition whose condition is true. Global transitions are checked first. If no condition is
    /// true, updates the current state.
    /// </summary>
    public void UpdateStateMachine()
    {
        if (CurrentState is null)
            return;
        if (!TryTakeGlobalTransition() && !TryTakeTransitionFrom(CurrentState))
            CurrentState.Update();
    }

    /// <summary>
    /// Exits the current state, but keeps it as <see cref="CurrentState"/>. The next start exits it a second time.
    /// </summary>
    public void StopStateMachine()
    {
        if (IsVerbose)
            LogVerbose("Stop");
        CurrentState?.Exit();
    }

    /// <summary>
    /// Changes the state. There must be a transition to the new state, but its condition does not matter.
    /// </summary>
    public void ChangeState(StateRef _state, object? _payload = null, bool _eventTrigger = false)
    {
        var target = ResolveState(_state);
        if (TryStartOrTakeGlobalTransition(target, _payload, _eventTrigger))
            return;

        var from = CurrentState;
        foreach (var transition in GetTable(_eventTrigger).GetTransitions(from, target))
        {
            if (IsVerbose)
                LogVerbose($"Change state with transition '{transition.Name}'");
            if (transition.OnTransitionAsync is not null)
                throw new InvalidOperationException(
                    $"Transition callback from state {from.Name} to {target.Name} has an async transition "
                    + "but the non-async 'ChangeState' method was called");
            transition.OnTransition?.Invoke();
        }
        SwitchTo(target, _payload);
    }

    public bool IsInState(StateRef _state) =>
        _state.State is null ? CurrentState?.Name == _state.Name : CurrentState == _state.State;

    protected override void OnEnter(object? _payload)
    {
        onEnter?.Invoke(StateMachine, _payload);
        StartStateMachine(_payload);
    }

    protected override void OnUpdate()
    {
        onUpdate?.Invoke(StateMachine);
        UpdateStateMachine();
    }

    protected override void OnExit()
    {
        onExit?.Invoke(StateMachine);
        StopStateMachine();
    }

    internal override void SetStateMachine(StateMachine _stateMachine)
    {
        base.SetStateMachine(_stateMachine);
        SetLogLevel(_stateMachine.logLevel);
    }

    StateMachine AddTransition(Transition transition, bool eventTriggered)
    {
        GetTable(eventTriggered).Add(transition);
        return this;
    }

    bool TryTakeGlobalTransition()
    {
        foreach (var (target, transition) in transitions.Global)
        {
            if (transition.Condition is null || target == CurrentState || !transition.Condition())
                continue;
            if (IsVerbose)
                LogVerbose($"Triggering global transition '{transition.Name}' from condition");
            transition.OnTransition?.Invoke();
            SwitchTo(target, null);
            return true;
        }
        return false;
    }

    bool TryTakeTransitionFrom(BaseState state)
    {
        if (!transitions.BySourceState.TryGetValue(state, out var byTarget))
            return false;
        foreach (var transitionsToTarget in byTarget.Values)
        {
            foreach (var transition in transitionsToTarget)
            {
                if (transition.Condition is null || runningTransitions.Contains(transition) || !transition.Condition())
                    continue;
                if (IsVerbose)
                    LogVerbose($"Triggering transition '{transition.Name}' from condition");
                TakeTransition(transition).FireAndForget();
                return true;
            }
        }
        return false;
    }

    async Task TakeTransition(Transition transition)
    {
        runningTransitions.Add(transition);
        try
        {
            var canContinue = await RunCallback(transition, transition.From!);
            if (!canContinue)
                return;
        }
        finally
        {
            runningTransitions.Remove(transition);
        }
        SwitchTo(transition.To, null);
    }

    /// <summary>
    /// Runs the callback of a transition. Returns false if the old state was exited while the callback ran. The
    /// transition is then cancelled.
    /// </summary>
    async Task<bool> RunCallback(Transition transition, BaseState from)
    {
        if (transition.OnTransitionAsync is null)
        {
            transition.OnTransition?.Invoke();
            return true;
        }
        var exitCount = from.ExitCount;
        await transition.OnTransitionAsync();
        if (from.ExitCount == exitCount)
            return true;
        QVLog.Warning($"The transition {transition} comes too late, '{from.Name}' has been left meanwhile.",
            $"FSM {Name}");
        return false;
    }

    /// <summary>
    /// Changes the state if there is no current state yet, or if a global transition leads to the new one. Otherwise
    /// returns false.
    /// </summary>
    [MemberNotNullWhen(false, nameof(CurrentState))]
    bool TryStartOrTakeGlobalTransition(BaseState target, object? payload, bool eventTriggered)
    {
        if (CurrentState is not null)
        {
            if (!GetTable(eventTriggered).Global.TryGetValue(target, out var transition))
                return false;
            if (IsVerbose)
                LogVerbose($"Change state with global transition '{transition.Name}'");
            transition.OnTransition?.Invoke();
        }
        SwitchTo(target, payload);
        return true;
    }

    void SwitchTo(BaseState target, object? payload)
    {
        if (IsVerbose)
            LogVerbose($"Switch from state '{CurrentState?.Name ?? "<None>"}' to '{target.Name}'");
        NextState = target;
        if (CurrentState is not null)
        {
            CurrentState.Exit();
            PreviousState = CurrentState;
        }
        CurrentState = target;
        target.Enter(payload);
        // CurrentState may no longer be the target, because entering a state can cause another change.
        OnStateEntered?.Invoke(CurrentState);
    }

    TransitionTable GetTable(bool eventTriggered) => eventTriggered ? eventTransitions : transitions;

    /// <summary>Throws an exception if this machine contains no state with this name.</summary>
    BaseState RequireState(StateRef state) =>
        state.Name is not null && states.TryGetValue(state.Name, out var found)
            ? state.State ?? found
            : throw new InvalidOperationException("State machine does not contain state: " + state.Name);

    /// <summary>Like <see cref="RequireState"/>, but does not check a state that is given as an object.</summary>
    BaseState ResolveState(StateRef state) =>
        state.State ?? (state.Name is not null && states.TryGetValue(state.Name, out var found)
            ? found
            : throw new InvalidOperationException($"No state found with name '{state.Name}'"));

    void LogVerbose(string message) => QVLog.Log(message, $"FSM {Name}");
}
