namespace Korvu.Engine.Animation;

/// <summary>
/// One thing that a layer can be doing: a clip, its speed, what runs on entering it, and the ways out.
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
        BoneIndices = clip is null ? [] : [.. clip.Tracks.Select(track => controller.Bone(track.Bone))];
    }

    public string Name { get; }

    public Clip? Clip { get; }

    public float Speed { get; set; } = 1;

    internal List<AnimatorTransition> Transitions => transitions;

    internal IReadOnlyList<Func<StateBehaviour>> Behaviours => behaviours;

    /// <summary>For each track of the clip, the controller's number of its bone.</summary>
    internal int[] BoneIndices { get; }

    /// <summary>
    /// Adds a way to another state; the motions blend for this many seconds. The first open way is taken.
    /// </summary>
    public AnimatorTransition To(AnimatorState target, float blend = 0.15f)
    {
        var transition = new AnimatorTransition(controller, target, blend);
        transitions.Add(transition);
        return transition;
    }

    /// <summary>Adds code that runs with the state; every animator gets a copy of its own.</summary>
    public AnimatorState With<T>(Action<T>? wire = null) where T : StateBehaviour, new()
    {
        behaviours.Add(() =>
        {
            var behaviour = new T();
            wire?.Invoke(behaviour);
            return behaviour;
        });
        return this;
    }
}
