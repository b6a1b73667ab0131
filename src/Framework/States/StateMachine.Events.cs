using Quorvell.Events;

namespace Quorvell.GameFramework;

public sealed partial class StateMachine
{
    /// <summary>The new state receives the event as its payload.</summary>
    public StateMachine AddTransitionOnEvent<TEvent>(StateRef _from, StateRef _to,
        Action? _onTransition = null, string? _name = null)
        where TEvent : struct
    {
        AddTransition(_from, _to, _condition: null, _onTransition, _name, _isEventTriggeredTransition: true);
        return ListenWhileActive(ResolveContainedState(_from), new TypedListener<TEvent>(CreateChangeStateAction(_to)));
    }

    public StateMachine AddTransitionOnEvent<TEvent>(StateRef _from, StateRef _to,
        Func<Task> _onTransitionAsync, string? _name = null)
        where TEvent : struct
    {
        AddTransition(_from, _to, _condition: null, _onTransitionAsync, _name, _isEventTriggeredTransition: true);
        return AddAsyncChangeOnEvent<TEvent>(ResolveContainedState(_from), _to);
    }

    public StateMachine AddTransitionOnEvent(
        string _eventId, StateRef _from, StateRef _to, Action? _onTransition = null, string? _name = null)
    {
        AddTransition(_from, _to, _condition: null, _onTransition, _name, _isEventTriggeredTransition: true);
        return ListenWhileActive(ResolveContainedState(_from),
            new EventIdListener(_eventId, CreateChangeStateAction(_to)));
    }

    public StateMachine AddTransitionOnEvent(
        string _eventId, StateRef _from, StateRef _to, Func<Task> _onTransitionAsync, string? _name = null)
    {
        AddTransition(_from, _to, _condition: null, _onTransitionAsync, _name, _isEventTriggeredTransition: true);
        return AddAsyncChangeOnEvent(_eventId, ResolveContainedState(_from), _to);
    }

    /// <summary>
    /// Works only in a machine that is itself a state of another machine, and only while that state is active.
    /// </summary>
    public StateMachine AddGlobalTransitionOnEvent<TEvent>(StateRef _to,
        Action? _onTransition = null, string? _name = null)
        where TEvent : struct
    {
        AddGlobalTransition(_to, _condition: null, _onTransition, _name, _isEventTriggeredTransition: true);
        return ListenWhileActive(this, new TypedListener<TEvent>(CreateChangeStateAction(_to)));
    }

    public StateMachine AddGlobalTransitionOnEvent(string _eventId, StateRef _to,
        Action? _onTransition = null, string? _name = null)
    {
        AddGlobalTransition(_to, _condition: null, _onTransition, _name, _isEventTriggeredTransition: true);
        return ListenWhileActive(this, new EventIdListener(_eventId, CreateChangeStateAction(_to)));
    }

    internal StateMachine AddAsyncChangeOnEvent<TEvent>(BaseState from, StateRef to)
        where TEvent : struct =>
        ListenWhileActive(from, new TypedListener<TEvent>(CreateChangeStateAsyncAction(to)));

    internal StateMachine AddAsyncChangeOnEvent(string eventId, BaseState from, StateRef to) =>
        ListenWhileActive(from, new EventIdListener(eventId, CreateChangeStateAsyncAction(to)));

    StateMachine ListenWhileActive(BaseState state, IListener listener)
    {
        state.Entered += listener.Start;
        state.Exited += listener.Stop;
        return this;
    }

    Action<object?> CreateChangeStateAction(StateRef target) =>
        payload => ChangeState(target, payload, _eventTrigger: true);

    Action<object?> CreateChangeStateAsyncAction(StateRef target) =>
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

        void OnEvent(object sender, TEvent raisedEvent) => changeState(raisedEvent);
    }

    sealed class EventIdListener(string eventId, Action<object?> changeState) : IListener
    {
        public void Start() => EventManager.Listen(eventId, OnEvent);

        public void Stop() => EventManager.RemoveListener(eventId, OnEvent);

        void OnEvent(object? sender) => changeState(null);
    }
}
