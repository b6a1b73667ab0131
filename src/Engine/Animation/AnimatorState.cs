namespace Korvu.Engine.Animation;

/// <summary>
/// A state of an animation layer: a clip with its speed, the behaviours that run during the state, and the transitions
/// to other states.
/// </summary>
public sealed class AnimatorState
{
    readonly AnimatorController controller;
    readonly List<AnimatorTransition> transitions = [];
    readonly List<Func<StateBehaviour>> behaviours = [];

    internal AnimatorState(AnimatorController controller, string name, Clip? clip)
    {
        this.controller = controller;
        (Name, Clip) = (name, clip);
        BoneIndices = clip is null ? [] : [.. clip.Tracks.Select(track => controller.IndexOfBone(track.Bone))];
    }

    public string Name { get; }

    public Clip? Clip { get; }

    public float Speed { get; set; } = 1;

    internal List<AnimatorTransition> Transitions => transitions;

    internal IReadOnlyList<Func<StateBehaviour>> BehaviourFactories => behaviours;

    /// <summary>The index of each track's bone in the controller.</summary>
    internal int[] BoneIndices { get; }

    /// <summary>
    /// Adds a transition, which blends between the two states. If several transitions are possible, the first one is
    /// taken.
    /// </summary>
    public AnimatorTransition AddTransition(AnimatorState target, float blendSeconds = 0.15f)
    {
        var transition = new AnimatorTransition(controller, target, blendSeconds);
        transitions.Add(transition);
        return transition;
    }

    /// <summary>Adds a behaviour. Each animator gets its own copy.</summary>
    public AnimatorState AddBehaviour<T>(Action<T>? setUp = null) where T : StateBehaviour, new()
    {
        behaviours.Add(() =>
        {
            var behaviour = new T();
            setUp?.Invoke(behaviour);
            return behaviour;
        });
        return this;
    }
}
