using Quorvell.Events;

namespace Quorvell.GameFramework;

// Transitions that are triggered by events. They have their own table, because a state change without an event must
// not use them.
public sealed partial class StateMachine
{
    /// <summary>
    /// Adds a transition that is triggered by an event. The new state receives the event as its payload.
    /// </summary>
    public StateMachine AddTransitionOnEvent<TEvent>(StateRef _from, StateRef _to,
        Action? _onTransition = null, string? _name = null)
        where TEvent : struct
    {
        AddTransition(_from, _to, null, _onTransition, _name, true);
        return ListenWhileActive(RequireState(_from), new TypedListener<TEvent>(CreateStateChange(_to)));
    }

    public StateMachine AddTransitionOnEvent<TEvent>(StateRef _from, StateRef _to,
        Func<Task> _onTransitionAsync, string? _name = null)
        where TEvent : struct
    {
        AddTransition(_from, _to, null, _onTransitionAsync, _name, true);
        return ChangeStateAsyncOnEvent<TEvent>(RequireState(_from), _to);
    }

    /// <summary>
    /// Adds a transition that is triggered by the event with this id. The new state receives no payload.
    /// </summary>
    public StateMachine AddTransitionOnEvent(
        string _eventId, StateRef _from, StateRef _to, Action? _onTransition = null, string? _name = null)
    {
        AddTransition(_from, _to, null, _onTransition, _name, true);
        return ListenWhileActive(RequireState(_from), new EventIdListener(_eventId, CreateStateChange(_to)));
    }

    public StateMachine AddTransitionOnEvent(
        string _eventId, StateRef _from, StateRef _to, Func<Task> _onTransitionAsync, string? _name = null)
    {
        AddTransition(_from, _to, null, _onTransitionAsync, _name, true);
        return ChangeStateAsyncOnEvent(_eventId, RequireState(_from), _to);
    }

    /// <summary>
    /// Adds a transition that is triggered by an event in any state. This only works if the machine is itself a state
    /// of another machine.
    /// </summary>
    public StateMachine AddGlobalTransitionOnEvent<TEvent>(StateRef _to,
        Action? _onTransition = null, string? _name = null)
        where TEvent : struct
    {
        AddGlobalTransition(_to, null, _onTransition, _name, true);
        return ListenWhileActive(this, new TypedListener<TEvent>(CreateStateChange(_to)));
    }

    public StateMachine AddGlobalTransitionOnEvent(string _eventId, StateRef _to,
        Action? _onTransition = null, string? _name = null)
    {
        AddGlobalTransition(_to, null, _onTransition, _name, true);
        return ListenWhileActive(this, new EventIdListener(_eventId, CreateStateChange(_to)));
    }

    /// <summary>
    /// While the state <paramref name="whileActive"/> is active, the event changes the machine's state asynchronously.
    /// Exceptions are logged.
    /// </summary>
    internal StateMachine ChangeStateAsyncOnEvent<TEvent>(BaseState whileActive, StateRef to)
        where TEvent : struct =>
        ListenWhileActive(whileActive, new TypedListener<TEvent>(CreateAsyncStateChange(to)));

    internal StateMachine ChangeStateAsyncOnEvent(string eventId, BaseState whileActive, StateRef to) =>
        ListenWhileActive(whileActive, new EventIdListener(eventId, CreateAsyncStateChange(to)));

    StateMachine ListenWhileActive(BaseState state, IListener listener)
    {
        state.Entered += listener.Start;
        state.Exited += listener.Stop;
        return this;
    }

    Action<object?> CreateStateChange(StateRef target) => payload => ChangeState(target, payload, _eventTrigger: true);

    Action<object?> CreateAsyncStateChange(StateRef target) =>
        payload => ChangeStateAsync(target, payload, _eventTrigger: true).FireAndForget();

    interface IListener
    {
        void Start();

        void Stop();
    }

    sealed class TypedListener<TEvent>(Action<object?> changeState) : IListener where TEvent : struct
    {
        public void Start() => EventManager.Listen<TEvent>(OnEvent);

        public void Stop() => EventManager.RemoveListener<TEvent>(OnEvent);

        void OnEvent(object sender, TEvent value) => changeState(value);
    }

    sealed class EventIdListener(string eventId, Action<object?> changeState) : IListener
    {
        public void Start() => EventManager.Listen(eventId, OnEvent);

        public void Stop() => EventManager.RemoveListener(eventId, OnEvent);

        void OnEvent(object? sender) => changeState(null);
    }
}
