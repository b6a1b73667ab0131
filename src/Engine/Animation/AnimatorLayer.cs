namespace Korvu.Engine.Animation;

/// <summary>States of which one plays at a time. The first one is where every animator begins.</summary>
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

    /// <summary>Its transitions are open from wherever the layer is, and come before a state's own.</summary>
    public AnimatorState AnyState { get; }

    /// <summary>Adds a state; without a clip its bones are at rest.</summary>
    public AnimatorState AddState(string name, Clip? clip = null)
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
