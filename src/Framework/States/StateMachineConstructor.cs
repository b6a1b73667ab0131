/*
 * Collects the parts of a state machine through chainable calls and assembles them in Construct.
 * AddState stores the state object at once, whereas async states and transitions are stored as
 * delegates that wait for a machine to act on. Construct creates a StateMachine, adds the stored
 * states and then runs the delegates group by group, so that states are present before the
 * transitions that refer to them. A missing state of an event transition is therefore reported by
 * Construct, not by the call that named it. The stored parts survive Construct until a clear
 * method removes them.
 */
namespace Quorvell.GameFramework;

/// <summary>Builds a state machine. Transitions can be added before the states that they connect.</summary>
public sealed class StateMachineConstructor
{
    /// <summary>
    /// Keyed by state name, so two states with the same name cannot coexist. The insertion order is
    /// the order in which Construct adds the states to the machine.
    /// </summary>
    readonly OrderedDictionary<string, BaseState> states = [];

    // Each action adds one state or transition to the new machine.
    readonly List<Action<StateMachine>> asyncStates = [];
    /// <summary>
    /// A delegate cannot be asked which states it connects, so the end points are kept beside it
    /// for ClearTransitions(from, to).
    /// </summary>
    readonly List<(StateRef From, StateRef To, Action<StateMachine> AddToMachine)> transitions = [];
    readonly List<Action<StateMachine>> globalTransitions = [];
    readonly List<Action<StateMachine>> transitionsOnEvents = [];
    readonly List<Action<StateMachine>> globalTransitionsOnEvents = [];

    /// <summary>
    /// Null means that Construct does not call SetStartState on the machine.
    /// </summary>
    string? startState;

    /// <summary>
    /// TryAdd changes nothing when the name is taken, so a failed call leaves the earlier state in
    /// place.
    /// </summary>
    public StateMachineConstructor AddState(BaseState _state) => states.TryAdd(_state.Name, _state)
        ? this
        : throw new InvalidOperationException("State machine already contains a state with name: " + _state.Name);

    public StateMachineConstructor AddAsyncState(
        AsyncState _asyncState, string _nextState, Action? _onTransition = null, string? _transitionName = null) =>
        AddLater(asyncStates,
            machine => machine.AddAsyncState(_asyncState, _nextState, _onTransition, _transitionName));

    /// <summary>Sets the next state for an asynchronous state that was added with <see cref="AddState"/>.</summary>
    public StateMachineConstructor AddAsyncState(
        string _asyncState, string _nextState, Action? _onTransition = null, string? _transitionName = null) =>
        AddLater(asyncStates,
            machine => machine.AddAsyncState(_asyncState, _nextState, _onTransition, _transitionName));

    /// <summary>
    /// Keeps the name and not the state object, so the state itself may be added later. The last
    /// call wins, and a reference without a name removes the earlier choice.
    /// </summary>
    public StateMachineConstructor SetStartState(StateRef _state)
    {
        startState = _state.Name;
        return this;
    }

    public StateMachineConstructor AddTransition(
        StateRef _from, StateRef _to, Func<bool>? _condition = null, Action? _onTransition = null,
        string? _name = null) =>
        AddTransitionLater(
            _from, _to, machine => machine.AddTransition(_from, _to, _condition, _onTransition, _name));

    public StateMachineConstructor AddTransition(
        StateRef _from, StateRef _to, Func<bool>? _condition, Func<Task> _onTransitionAsync, string? _name = null) =>
        AddTransitionLater(
            _from, _to, machine => machine.AddTransition(_from, _to, _condition, _onTransitionAsync, _name));

    /// <summary>
    /// Passes a condition that is true whenever it is checked, not null as the event transitions
    /// do.
    /// </summary>
    public StateMachineConstructor AddImmediateTransition(
        StateRef _from, StateRef _to, Action? _onTransition = null, string? _name = null) =>
        AddTransition(_from, _to, static () => true, _onTransition, _name);

    public StateMachineConstructor AddImmediateTransition(
        StateRef _from, StateRef _to, Func<Task> _onTransitionAsync, string? _name = null) =>
        AddTransition(_from, _to, static () => true, _onTransitionAsync, _name);

    /// <summary>
    /// Takes a state object and not a StateRef, so the machine receives the target itself and no
    /// lookup by name is needed.
    /// </summary>
    public StateMachineConstructor AddGlobalTransition(
        BaseState _to, Func<bool>? _condition = null, Action? _onTransition = null, string? _name = null) =>
        AddLater(globalTransitions,
            machine => machine.AddGlobalTransition(_to, _condition, _onTransition, _name));

    /// <summary>
    /// The RequireState calls are inside the delegate and so run during Construct. This is why the
    /// two states may be added after this call. The transition is added without a condition and
    /// marked as event-triggered, and the same delegate then makes the machine listen for TEvent,
    /// so the two steps cannot be separated by a partial clear.
    /// </summary>
    public StateMachineConstructor AddTransitionOnEvent<TEvent>(
        StateRef _from, StateRef _to, Action? _onTransition = null, string? _name = null) where TEvent : struct =>
        AddLater(transitionsOnEvents, machine => machine
            .AddTransition(RequireState(_from), RequireState(_to), _condition: null, _onTransition, _name,
                _isEventTriggeredTransition: true)
            .ListenForTransitionEvent<TEvent>(RequireState(_from), _to));

    public StateMachineConstructor AddTransitionOnEvent<TEvent>(
        StateRef _from, StateRef _to, Func<Task> _onTransitionAsync, string? _name = null) where TEvent : struct =>
        AddLater(transitionsOnEvents, machine => machine
            .AddTransition(RequireState(_from), RequireState(_to), _condition: null, _onTransitionAsync, _name,
                _isEventTriggeredTransition: true)
            .ListenForTransitionEvent<TEvent>(RequireState(_from), _to));

    /// <summary>
    /// Works like the generic overload, but the event is identified by a string instead of by a
    /// struct type.
    /// </summary>
    public StateMachineConstructor AddTransitionOnEvent(
        string _eventId, StateRef _from, StateRef _to, Action? _onTransition = null, string? _name = null) =>
        AddLater(transitionsOnEvents, machine => machine
            .AddTransition(RequireState(_from), RequireState(_to), _condition: null, _onTransition, _name,
                _isEventTriggeredTransition: true)
            .ListenForTransitionEvent(_eventId, RequireState(_from), _to));

    public StateMachineConstructor AddTransitionOnEvent(
        string _eventId, StateRef _from, StateRef _to, Func<Task> _onTransitionAsync, string? _name = null) =>
        AddLater(transitionsOnEvents, machine => machine
            .AddTransition(RequireState(_from), RequireState(_to), _condition: null, _onTransitionAsync, _name,
                _isEventTriggeredTransition: true)
            .ListenForTransitionEvent(_eventId, RequireState(_from), _to));

    /// <summary>
    /// The machine itself is passed as the source of the event, where the state-bound methods pass
    /// a single state.
    /// </summary>
    public StateMachineConstructor AddGlobalTransitionOnEvent<TEvent>(
        StateRef _to, Action? _onTransition = null, string? _name = null) where TEvent : struct =>
        AddLater(globalTransitionsOnEvents, machine => machine
            .AddGlobalTransition(RequireState(_to), _condition: null, _onTransition, _name,
                _isEventTriggeredTransition: true)
            .ListenForTransitionEvent<TEvent>(from: machine, _to));

    public StateMachineConstructor AddGlobalTransitionOnEvent(
        string _eventId, StateRef _to, Action? _onTransition = null, string? _name = null) =>
        AddLater(globalTransitionsOnEvents, machine => machine
            .AddGlobalTransition(RequireState(_to), _condition: null, _onTransition, _name,
                _isEventTriggeredTransition: true)
            .ListenForTransitionEvent(_eventId, from: machine, _to));

    public void ClearStates()
    {
        states.Clear();
        asyncStates.Clear();
    }

    public void ClearTransitions()
    {
        transitions.Clear();
        globalTransitions.Clear();
        transitionsOnEvents.Clear();
        globalTransitionsOnEvents.Clear();
    }

    /// <summary>
    /// Compares names in the plain transition list. Global and event transitions between the same
    /// states stay, because their lists hold no end points to compare.
    /// </summary>
    public void ClearTransitions(string _from, string _to) =>
        transitions.RemoveAll(transition => transition.From.Name == _from && transition.To.Name == _to);

    public void Clear()
    {
        ClearStates();
        ClearTransitions();
    }

    /// <summary>
    /// Can be called repeatedly. Each call creates a new machine but hands over the same state
    /// objects, so machines from one constructor share their states. An exception from a delegate
    /// ends the call without returning a machine.
    /// </summary>
    public StateMachine Construct(
        string _name, StateMachine.StateDelegateOnEnter? _onEnter = null, StateMachine.StateDelegate? _onUpdate = null,
        StateMachine.StateDelegate? _onExit = null)
    {
        var machine = new StateMachine(_name, _onEnter, _onUpdate, _onExit);
        foreach (var state in states.Values)
            machine.AddState(state);
        // The async states come first because the overload that takes a name refers to a state
        // that the loop above has added. The transitions follow, in the order in which they were
        // added within each group.
        foreach (var addToMachine in asyncStates
            .Concat(transitions.Select(transition => transition.AddToMachine))
            .Concat(globalTransitions)
            .Concat(transitionsOnEvents)
            .Concat(globalTransitionsOnEvents))
            addToMachine(machine);
        return startState is null ? machine : machine.SetStartState(startState);
    }

    StateMachineConstructor AddLater(List<Action<StateMachine>> list, Action<StateMachine> addToMachine)
    {
        list.Add(addToMachine);
        return this;
    }

    StateMachineConstructor AddTransitionLater(StateRef from, StateRef to, Action<StateMachine> addToMachine)
    {
        transitions.Add((from, to, addToMachine));
        return this;
    }

    /// <summary>
    /// Searches the states added with AddState and returns the registered object, even if the
    /// reference carries a state object of its own. The null check is needed because a dictionary
    /// lookup with a null key throws a different exception. For example, a transition to "Hurt" may
    /// be declared first, but if no state "Hurt" is added before Construct, the exception names it.
    /// </summary>
    BaseState RequireState(StateRef state) => state.Name is not null && states.TryGetValue(state.Name, out var found)
        ? found
        : throw new InvalidOperationException("State machine does not contain state: " + state.Name);
}
