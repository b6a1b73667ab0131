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

    internal void Add(Transition transition)
    {
        if (!BySourceState.TryGetValue(transition.From!, out var targets))
            BySourceState.Add(transition.From!, targets = []);
        if (!targets.TryGetValue(transition.To, out var list))
            targets.Add(transition.To, list = []);
        list.Add(transition);
    }

    internal List<Transition> GetTransitions(BaseState from, BaseState to) =>
        BySourceState.TryGetValue(from, out var targets) && targets.TryGetValue(to, out var list) && list.Count > 0
            ? list
            : throw new InvalidOperationException($"No transition defined for state '{from.Name}' to '{to.Name}'");
}
