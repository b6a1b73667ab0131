/*
 * Stores transitions in two nested levels, source state and then target state, with a separate
 * collection for global ones. Add fills the nested levels on demand, and GetTransitionsOrThrow
 * reads them.
 */
namespace Quorvell.GameFramework;

/// <summary>Transitions of a state machine, in the order in which they were added.</summary>
sealed class TransitionTable
{
    /// <summary>
    /// Holds at most one transition for each target. Add does not write to it.
    /// </summary>
    internal OrderedDictionary<BaseState, Transition> GlobalByTarget { get; } = [];

    internal OrderedDictionary<BaseState, OrderedDictionary<BaseState, List<Transition>>> BySourceState { get; } = [];

    /// <summary>
    /// The transition must have a source state, since a null key makes the lookup throw.
    /// </summary>
    internal void Add(Transition transition)
    {
        if (!BySourceState.TryGetValue(transition.From!, out var transitionsByTarget))
            BySourceState.Add(transition.From!, transitionsByTarget = []);
        if (!transitionsByTarget.TryGetValue(transition.To, out var transitionsToTarget))
            transitionsByTarget.Add(transition.To, transitionsToTarget = []);
        transitionsToTarget.Add(transition);
    }

    /// <summary>
    /// Returns the stored list itself, so changes to it change the table.
    /// </summary>
    internal List<Transition> GetTransitionsOrThrow(BaseState from, BaseState to) =>
        BySourceState.TryGetValue(from, out var transitionsByTarget)
            && transitionsByTarget.TryGetValue(to, out var transitionsToTarget)
            && transitionsToTarget.Count > 0
            ? transitionsToTarget
            : throw new InvalidOperationException($"No transition defined for state '{from.Name}' to '{to.Name}'");
}
