/*
 * Ties state transitions to events of the EventManager. Each AddTransitionOnEvent or
 * AddGlobalTransitionOnEvent overload stores a transition in the table for events and registers a
 * listener that later asks for the state change. ListenWhileActive attaches that listener to the
 * Entered and Exited events of a state, so it listens only while the state is active. Events come
 * as a struct type or as a string id.
 */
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
        // The flag _eventTrigger makes ChangeState search the event table, where the call above
        // has put the transition.
        return ListenWhileActive<TEvent>(ResolveContainedState(_from),
            (_, raisedEvent) => ChangeState(_to, raisedEvent, _eventTrigger: true));
    }

    public StateMachine AddTransitionOnEvent<TEvent>(StateRef _from, StateRef _to,
        Func<Task> _onTransitionAsync, string? _name = null)
        where TEvent : struct
    {
        AddTransition(_from, _to, _condition: null, _onTransitionAsync, _name, _isEventTriggeredTransition: true);
        // An asynchronous callback needs ChangeStateAsync, because ChangeState throws for such a
        // transition.
        return ListenForTransitionEvent<TEvent>(ResolveContainedState(_from), _to);
    }

    public StateMachine AddTransitionOnEvent(
        string _eventId, StateRef _from, StateRef _to, Action? _onTransition = null, string? _name = null)
    {
        AddTransition(_from, _to, _condition: null, _onTransition, _name, _isEventTriggeredTransition: true);
        // The argument of the event is dropped, so the new state receives a null payload.
        return ListenWhileActive(_eventId, ResolveContainedState(_from), _ => ChangeState(_to, _eventTrigger: true));
    }

    public StateMachine AddTransitionOnEvent(
        string _eventId, StateRef _from, StateRef _to, Func<Task> _onTransitionAsync, string? _name = null)
    {
        AddTransition(_from, _to, _condition: null, _onTransitionAsync, _name, _isEventTriggeredTransition: true);
        return ListenForTransitionEvent(_eventId, ResolveContainedState(_from), _to);
    }

    /// <summary>
    /// Works only in a machine that is itself a state of another machine, and only while that state is active.
    /// </summary>
    public StateMachine AddGlobalTransitionOnEvent<TEvent>(StateRef _to,
        Action? _onTransition = null, string? _name = null)
        where TEvent : struct
    {
        AddGlobalTransition(_to, _condition: null, _onTransition, _name, _isEventTriggeredTransition: true);
        // The listener hangs on this machine and not on one of its states, so it works from
        // whichever inner state is current.
        return ListenWhileActive<TEvent>(this, (_, raisedEvent) => ChangeState(_to, raisedEvent, _eventTrigger: true));
    }

    public StateMachine AddGlobalTransitionOnEvent(string _eventId, StateRef _to,
        Action? _onTransition = null, string? _name = null)
    {
        AddGlobalTransition(_to, _condition: null, _onTransition, _name, _isEventTriggeredTransition: true);
        return ListenWhileActive(_eventId, this, _ => ChangeState(_to, _eventTrigger: true));
    }

    internal StateMachine ListenForTransitionEvent<TEvent>(BaseState from, StateRef to)
        where TEvent : struct =>
        ListenWhileActive<TEvent>(from,
            (_, raisedEvent) => ChangeStateAsync(to, raisedEvent, _eventTrigger: true).FireAndForget());

    internal StateMachine ListenForTransitionEvent(string eventId, BaseState from, StateRef to) =>
        ListenWhileActive(eventId, from, _ => ChangeStateAsync(to, _eventTrigger: true).FireAndForget());

    StateMachine ListenWhileActive<TEvent>(BaseState state, Action<object, TEvent> listener)
        where TEvent : struct
    {
        // Both lambdas capture the same delegate, so the listener that is removed is the one that
        // was added.
        state.Entered += () => EventManager.Listen(listener);
        // Exit raises this before the next state is entered, so the old state's listeners are gone
        // when the new state's are added.
        state.Exited += () => EventManager.RemoveListener(listener);
        return this;
    }

    StateMachine ListenWhileActive(string eventId, BaseState state, Action<object?> listener)
    {
        state.Entered += () => EventManager.Listen(eventId, listener);
        state.Exited += () => EventManager.RemoveListener(eventId, listener);
        return this;
    }
}
