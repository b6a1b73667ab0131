/*
 * Runs a set of named states, of which one is current, and moves between them along declared
 * transitions. Setup comes first: AddState, then transitions and SetStartState, which accept only
 * states already added. After StartStateMachine, each UpdateStateMachine tries the conditions of
 * global transitions, then those of the current state, and otherwise updates that state.
 * ChangeState and events request a change directly. The changes end in SwitchTo, which keeps the
 * previous, current and next state and calls Exit and Enter. A nested machine is driven through
 * its own OnEnter, OnUpdate and OnExit.
 */
namespace Quorvell.GameFramework;

/// <summary>A state machine can itself be a state of another machine.</summary>
public sealed partial class StateMachine : BaseState
{
    readonly OrderedDictionary<string, BaseState> states = [];
    readonly TransitionTable transitions = new();
    /// <summary>
    /// Kept apart so that an event cannot use an ordinary transition, and conditions are not
    /// checked for these in each update.
    /// </summary>
    readonly TransitionTable eventTransitions = new();
    /// <summary>
    /// Transitions started by their condition whose asynchronous callback is still running. Later
    /// updates skip them, so the callback does not start twice.
    /// </summary>
    readonly HashSet<Transition> transitionsInProgress = [];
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

    public BaseState? CurrentState { get; private set; }

    public BaseState? PreviousState { get; private set; }

    /// <summary>Equals <see cref="CurrentState"/> except during a state change.</summary>
    public BaseState? NextState { get; private set; }

    public BaseState? StartState { get; private set; }

    public IEnumerable<BaseState> States => states.Values;

    /// <summary>All transitions that are neither global nor triggered by events.</summary>
    public IEnumerable<Transition> Transitions =>
        transitions.BySourceState.Values
            .SelectMany(transitionsByTarget => transitionsByTarget.Values)
            .SelectMany(transitionsToTarget => transitionsToTarget);

    /// <summary>
    /// If the current state is the machine Hub and its current state is MainMenu, the result is
    /// Hub.MainMenu. This machine's own name is left out.
    /// </summary>
    public string CurrentStatePath => CurrentState switch
    {
        null => "<None>",
        StateMachine nested => $"{nested.Name}.{nested.CurrentStatePath}",
        _ => CurrentState.Name,
    };

    bool IsVerbose => logLevel == LogLevel.Verbose;

    /// <summary>
    /// If entering state A leads at once to B, this is raised twice with B: first by the inner
    /// change, then by the outer one.
    /// </summary>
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
        StartState = ResolveContainedState(_state);
        return this;
    }

    /// <param name="_condition">If null, only <see cref="ChangeState"/> causes the transition.</param>
    public StateMachine AddTransition(
        StateRef _from, StateRef _to, Func<bool>? _condition = null, Action? _onTransition = null, string? _name = null,
        bool _isEventTriggeredTransition = false) =>
        AddTransition(new Transition(ResolveContainedState(_from), ResolveContainedState(_to),
            _condition, _onTransition,
            OnTransitionAsync: null, _name), _isEventTriggeredTransition);

    /// <summary>
    /// Because of its asynchronous callback, such a transition must be taken by its condition or
    /// through ChangeStateAsync; ChangeState throws.
    /// </summary>
    public StateMachine AddTransition(
        StateRef _from, StateRef _to, Func<bool>? _condition, Func<Task> _onTransitionAsync, string? _name = null,
        bool _isEventTriggeredTransition = false) =>
        AddTransition(new Transition(ResolveContainedState(_from), ResolveContainedState(_to),
            _condition, OnTransition: null,
            _onTransitionAsync, _name), _isEventTriggeredTransition);

    /// <summary>The transition happens in the first update after <paramref name="_from"/> was entered.</summary>
    public StateMachine AddImmediateTransition(StateRef _from, StateRef _to, Action? _onTransition = null,
        string? _name = null) =>
        AddTransition(_from, _to, static () => true, _onTransition, _name);

    /// <summary>
    /// While the callback runs, the old state stays current and is still updated.
    /// </summary>
    public StateMachine AddImmediateTransition(StateRef _from, StateRef _to, Func<Task> _onTransitionAsync,
        string? _name = null) =>
        AddTransition(_from, _to, static () => true, _onTransitionAsync, _name);

    /// <summary>Adds a transition that is possible from every state.</summary>
    public StateMachine AddGlobalTransition(
        StateRef _to, Func<bool>? _condition = null, Action? _onTransition = null, string? _name = null,
        bool _isEventTriggeredTransition = false)
    {
        var target = ResolveContainedState(_to);
        var transition = new Transition(From: null, target, _condition, _onTransition, OnTransitionAsync: null, _name);
        // Each table holds at most one global transition per target, but a target may have one in
        // both tables.
        if (!GetTransitionTable(_isEventTriggeredTransition).GlobalByTarget.TryAdd(target, transition))
            throw new InvalidOperationException("A global transition has already been defined for state: "
                + target.Name);
        return this;
    }

    /// <summary>Does not remove transitions that are triggered by events.</summary>
    public StateMachine RemoveAllTransitions(StateRef _from, StateRef _to)
    {
        var (from, to) = (_from.State ?? ResolveContainedState(_from), _to.State ?? ResolveContainedState(_to));
        // Global transitions to the target also remain. A source without transitions is no error.
        if (transitions.BySourceState.TryGetValue(from, out var transitionsByTarget))
            transitionsByTarget.Remove(to);
        return this;
    }

    public void SetLogLevel(LogLevel _logLevel, bool _recursive = true)
    {
        logLevel = _logLevel;
        if (!_recursive)
            return;
        // Each nested machine repeats this for its own nested machines.
        foreach (var nested in States.OfType<StateMachine>())
            nested.SetLogLevel(_logLevel);
    }

    public void StartStateMachine(object? _payload = null)
    {
        if (StartState is null)
            throw new InvalidOperationException("No start state set on state machine");
        if (IsVerbose)
            LogVerbose("Start");
        // Goes straight to SwitchTo, because entering the start state needs no transition.
        SwitchTo(StartState, _payload);
    }

    public void UpdateStateMachine()
    {
        if (CurrentState is null)
            return;
        // A transition that is taken replaces the state's update in this frame. While an
        // asynchronous callback is running, its transition is skipped and the old state can be
        // updated as usual.
        if (!TryTakeConditionalGlobalTransition() && !TryTakeConditionalTransition(CurrentState))
            CurrentState.Update();
    }

    /// <summary>
    /// <see cref="CurrentState"/> stays set. So when the machine starts again, it calls Exit on that state once more.
    /// </summary>
    public void StopStateMachine()
    {
        if (IsVerbose)
            LogVerbose("Stop");
        CurrentState?.Exit();
    }

    /// <summary>There must be a transition to the new state, but its condition is ignored.</summary>
    public void ChangeState(StateRef _state, object? _payload = null, bool _eventTrigger = false)
    {
        var target = _state.State ?? GetStateByName(_state.Name);
        // Two states can be linked by several transitions. Then the callback of each runs,
        // followed by a single switch.
        foreach (var transition in GetTransitionsTo(target, _eventTrigger))
        {
            LogStateChange(transition);
            if (transition.OnTransitionAsync is not null)
                throw new InvalidOperationException(
                    $"Transition callback from state {transition.From!.Name} to {target.Name} has an async transition "
                    + "but the non-async 'ChangeState' method was called");
            transition.OnTransition?.Invoke();
        }
        SwitchTo(target, _payload);
    }

    /// <summary>
    /// Looks only at this machine: if its state Hub is a machine in MainMenu, asking for MainMenu
    /// gives false here.
    /// </summary>
    public bool IsInState(StateRef _state) =>
        _state.State is null ? CurrentState?.Name == _state.Name : CurrentState == _state.State;

    protected override void OnEnter(object? _payload)
    {
        // StateMachine is the outer machine here. The callback runs before the inner start state
        // is entered, which then gets the same payload.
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
        // Runs before the inner state is left, so the callback can still see it as active.
        onExit?.Invoke(StateMachine);
        StopStateMachine();
    }

    internal override void SetStateMachine(StateMachine _stateMachine)
    {
        base.SetStateMachine(_stateMachine);
        // Copied here so that a machine nested after SetLogLevel was called logs like its owner.
        SetLogLevel(_stateMachine.logLevel);
    }

    StateMachine AddTransition(Transition transition, bool isEventTriggered)
    {
        GetTransitionTable(isEventTriggered).Add(transition);
        return this;
    }

    bool TryTakeConditionalGlobalTransition()
    {
        foreach (var (target, transition) in transitions.GlobalByTarget)
        {
            // Without the check of the target, a condition that stays true would leave and enter
            // the same state again in each update.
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

    bool TryTakeConditionalTransition(BaseState state)
    {
        if (!transitions.BySourceState.TryGetValue(state, out var transitionsByTarget))
            return false;
        // The first transition whose condition is true wins; later ones are not evaluated in this
        // update.
        foreach (var transitionsToTarget in transitionsByTarget.Values)
        {
            foreach (var transition in transitionsToTarget)
            {
                if (transition.Condition is null || transitionsInProgress.Contains(transition)
                    || !transition.Condition())
                    continue;
                if (IsVerbose)
                    LogVerbose($"Triggering transition '{transition.Name}' from condition");
                // Without an asynchronous callback, nothing is really awaited, so the switch is
                // complete when this call returns.
                TakeTransition(transition).FireAndForget();
                return true;
            }
        }
        return false;
    }

    async Task TakeTransition(Transition transition)
    {
        transitionsInProgress.Add(transition);
        try
        {
            var isTransitionStillValid = await RunCallback(transition);
            if (!isTransitionStillValid)
                return;
        }
        finally
        {
            // Done also after an exception or a late callback, or the condition could not trigger
            // this transition again.
            transitionsInProgress.Remove(transition);
        }
        SwitchTo(transition.To, null);
    }

    /// <summary>Returns false if the old state was exited while the callback ran.</summary>
    async Task<bool> RunCallback(Transition transition)
    {
        if (transition.OnTransitionAsync is null)
        {
            transition.OnTransition?.Invoke();
            return true;
        }
        // Global transitions have no source, but they have returned above, because their
        // OnTransitionAsync is null.
        var oldState = transition.From!;
        // A count is compared and not the current state, which could be the old one again: left
        // and entered anew, it counts 3 instead of 2.
        var oldExitCount = oldState.ExitCount;
        await transition.OnTransitionAsync();
        if (oldState.ExitCount == oldExitCount)
            return true;
        QVLog.Warning($"The transition {transition} comes too late, '{oldState.Name}' has been left meanwhile.",
            $"FSM {Name}");
        return false;
    }

    List<Transition> GetTransitionsTo(BaseState target, bool isEventTriggered)
    {
        // Entering the first state needs no transition.
        if (CurrentState is null)
            return [];
        var table = GetTransitionTable(isEventTriggered);
        // A global transition takes precedence: its callback runs, and those of direct transitions
        // to the same target do not.
        return table.GlobalByTarget.TryGetValue(target, out var globalTransition)
            ? [globalTransition]
            : table.GetTransitionsOrThrow(CurrentState, target);
    }

    void SwitchTo(BaseState target, object? payload)
    {
        if (IsVerbose)
            LogVerbose($"Switch from state '{CurrentState?.Name ?? "<None>"}' to '{target.Name}'");
        // For A to B to C, Exit of B sees A as previous, B as current and C as next; Enter of C
        // sees B as previous and C as current.
        NextState = target;
        if (CurrentState is not null)
        {
            CurrentState.Exit();
            PreviousState = CurrentState;
        }
        // Set before Enter, so a change requested while entering starts from the new state.
        CurrentState = target;
        target.Enter(payload);
        // CurrentState may no longer be the target, because entering a state can cause another state change.
        OnStateEntered?.Invoke(CurrentState);
    }

    TransitionTable GetTransitionTable(bool isEventTriggered) => isEventTriggered ? eventTransitions : transitions;

    /// <summary>
    /// Looks the state up by name even if the reference holds the state itself, which is then
    /// preferred as the result.
    /// </summary>
    BaseState ResolveContainedState(StateRef state) =>
        state.Name is not null && states.TryGetValue(state.Name, out var containedState)
            ? state.State ?? containedState
            : throw new InvalidOperationException("State machine does not contain state: " + state.Name);

    BaseState GetStateByName(string? name) => name is not null && states.TryGetValue(name, out var state)
        ? state
        : throw new InvalidOperationException($"No state found with name '{name}'");

    void LogStateChange(Transition transition)
    {
        if (IsVerbose)
            LogVerbose($"Change state with {(transition.From is null ? "global " : "")}transition '{transition.Name}'");
    }

    void LogVerbose(string message) => QVLog.Log(message, $"FSM {Name}");
}
