namespace Korvu.Engine.Animation;

/// <summary>A group of states, one of which is active at a time. Animators start in the first state.</summary>
public sealed class AnimatorLayer
{
    readonly AnimatorController controller;
    readonly List<AnimatorState> states = [];

    internal AnimatorLayer(AnimatorController controller, string name, bool additive, float weight)
    {
        this.controller = controller;
        (Name, IsAdditive, Weight) = (name, additive, weight);
        AnyState = new AnimatorState(controller, "Any State", null);
    }

    public string Name { get; }

    public bool IsAdditive { get; }

    public float Weight { get; }

    public IReadOnlyList<AnimatorState> States => states;

    /// <summary>
    /// The transitions of this state are possible from every state. They are checked before the current state's own.
    /// </summary>
    public AnimatorState AnyState { get; }

    /// <summary>Adds a state. Without a clip, the state moves no bones.</summary>
    public AnimatorState AddState(string name, AnimationClip? clip = null)
    {
        if (Find(name) is not null)
            throw new ArgumentException($"The layer '{Name}' has a state '{name}' already.", nameof(name));
        var state = new AnimatorState(controller, name, clip);
        states.Add(state);
        return state;
    }

    public AnimatorState? Find(string name)
    {
        foreach (var state in states)
            if (state.Name == name)
                return state;
        return null;
    }
}
