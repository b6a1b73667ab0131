namespace Korvu.Engine.Animation;

/// <summary>A group of states, one of which is active at a time.</summary>
public sealed class AnimatorLayer
{
    readonly AnimatorController controller;
    readonly List<AnimatorState> states = [];

    internal AnimatorLayer(AnimatorController controller, string name, bool isAdditive, float weight)
    {
        this.controller = controller;
        (Name, IsAdditive, Weight) = (name, isAdditive, weight);
        AnyState = new AnimatorState(controller, "Any State", clip: null);
    }

    public string Name { get; }

    public bool IsAdditive { get; }

    public float Weight { get; }

    public IReadOnlyList<AnimatorState> States => states;

    /// <summary>The transitions of this state are possible in every state and are checked first.</summary>
    public AnimatorState AnyState { get; }

    /// <summary>Animators start in the state that was added first.</summary>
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
