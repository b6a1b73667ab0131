namespace Quorvell.GameFramework;

/// <summary>The transitions for one kind of state change, in the order of their declaration.</summary>
sealed class TransitionTable
{
    /// <summary>Transitions from any state. Each state can have only one.</summary>
    internal OrderedDictionary<BaseState, Transition> Global { get; } = [];

    internal OrderedDictionary<BaseState, OrderedDictionary<BaseState, List<Transition>>> ByStartState { get; } = [];

    internal void Add(Transition transition)
    {
        if (!ByStartState.TryGetValue(transition.From!, out var targets))
            ByStartState.Add(transition.From!, targets = []);
        if (!targets.TryGetValue(transition.To, out var between))
            targets.Add(transition.To, between = []);
        between.Add(transition);
    }

    internal List<Transition> GetTransitions(BaseState from, BaseState to) =>
        ByStartState.TryGetValue(from, out var targets) && targets.TryGetValue(to, out var between) && between.Count > 0
            ? between
            : throw new InvalidOperationException($"No transition defined for state '{from.Name}' to '{to.Name}'");
}
