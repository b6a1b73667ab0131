namespace Quorvell.GameFramework;

/// <summary>
/// Transitions of a state machine, in the order in which they were added. Each machine has one table for transitions
/// that are triggered by events, and one for all others.
/// </summary>
sealed class TransitionTable
{
    /// <summary>Transitions from any state, by their target.</summary>
    internal OrderedDictionary<BaseState, Transition> Global { get; } = [];

    internal OrderedDictionary<BaseState, OrderedDictionary<BaseState, List<Transition>>> BySourceState { get; } = [];

    /// <summary>Adds a transition that is not global.</summary>
    internal void Add(Transition transition)
    {
        if (!BySourceState.TryGetValue(transition.From!, out var byTarget))
            BySourceState.Add(transition.From!, byTarget = []);
        if (!byTarget.TryGetValue(transition.To, out var transitions))
            byTarget.Add(transition.To, transitions = []);
        transitions.Add(transition);
    }

    internal List<Transition> GetTransitions(BaseState from, BaseState to) =>
        BySourceState.TryGetValue(from, out var byTarget) && byTarget.TryGetValue(to, out var transitions)
            && transitions.Count > 0
            ? transitions
            : throw new InvalidOperationException($"No transition defined for state '{from.Name}' to '{to.Name}'");
}
