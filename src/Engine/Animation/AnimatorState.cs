namespace Korvu.Engine.Animation;

public sealed class AnimatorState
{
    readonly AnimatorController controller;
    readonly List<AnimatorTransition> transitions = [];
    readonly List<Func<StateBehaviour>> behaviourFactories = [];

    internal AnimatorState(AnimatorController controller, string name, AnimationClip? clip)
    {
        this.controller = controller;
        (Name, Clip) = (name, clip);
        BoneIndices = clip is null ? [] : [.. clip.Tracks.Select(track => controller.GetOrAddBoneIndex(track.Bone))];
    }

    public string Name { get; }

    public AnimationClip? Clip { get; }

    public float Speed { get; set; } = 1;

    internal List<AnimatorTransition> Transitions => transitions;

    internal IReadOnlyList<Func<StateBehaviour>> BehaviourFactories => behaviourFactories;

    /// <summary>For each track of the clip, the index of its bone in the controller.</summary>
    internal int[] BoneIndices { get; }

    /// <summary>If several transitions are possible at once, the one that was added first is taken.</summary>
    public AnimatorTransition AddTransition(AnimatorState target, float blendSeconds = 0.15f)
    {
        var transition = new AnimatorTransition(controller, target, blendSeconds);
        transitions.Add(transition);
        return transition;
    }

    public AnimatorState AddBehaviour<T>(Action<T>? setUp = null) where T : StateBehaviour, new()
    {
        behaviourFactories.Add(() =>
        {
            var behaviour = new T();
            setUp?.Invoke(behaviour);
            return behaviour;
        });
        return this;
    }
}
