namespace Quorvell.GameFramework;

/// <summary>
/// The transitions of a state machine, in the order in which they were added. Transitions that are triggered by events
/// have their own table.
/// </summary>
sealed class TransitionTable
{
    /// <summary>The transitions that are possible from any state, by their target.</summary>
    internal OrderedDictionary<BaseState, Transition> Global { get; } = [];

    internal OrderedDictionary<BaseState, OrderedDictionary<BaseState, List<Transition>>> ByStartState { get; } = [];

    internal void Add(Transition transition)
    {
        if (!ByStartState.TryGetValue(transition.From!, out var targets))
            ByStartState.Add(transition.From!, targets = []);
        if (!targets.TryGetValue(transition.To, out var list))
            targets.Add(transition.To, list = []);
        list.Add(transition);
    }

    internal List<Transition> GetTransitions(BaseState from, BaseState to) =>
        ByStartState.TryGetValue(from, out var targets) && targets.TryGetValue(to, out var list) && list.Count > 0
            ? list
            : throw new InvalidOperationException($"No transition defined for state '{from.Name}' to '{to.Name}'");
}
