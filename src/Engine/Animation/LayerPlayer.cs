namespace Korvu.Engine.Animation;

/// <summary>Plays one layer for one animator: the current state, and the previous one while it fades out.</summary>
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly int layerIndex;
    readonly AnimatorLayer layer;
    readonly Dictionary<AnimatorState, StateBehaviour[]> behaviours;
    readonly BoneOffset[] pose, previousPose;
    AnimatorState? previousState;
    float previousTime, blendDuration, blendElapsed;
    bool wasInterrupted;

    public LayerPlayer(Animator animator, int layerIndex, AnimatorController controller)
    {
        this.animator = animator;
        this.layerIndex = layerIndex;
        layer = controller.Layers[layerIndex];
        behaviours = layer.States.ToDictionary(
            state => state, state => state.BehaviourFactories.Select(create => create()).ToArray());
        pose = new BoneOffset[controller.Bones.Count];
        previousPose = new BoneOffset[controller.Bones.Count];
        State = layer.States[0];
    }

    public AnimatorState State { get; private set; }

    /// <summary>The number of times that the clip has been played since the state began.</summary>
    public float Time { get; private set; }

    public bool IsBlending => blendElapsed < blendDuration;

    public IEnumerable<StateBehaviour> Behaviours => behaviours.Values.SelectMany(all => all);

    public void Enter(AnimatorState state, float time, float blendSeconds, bool isFirst = false)
    {
        if (blendSeconds > 0 && !isFirst)
        {
            // If a transition is interrupted, the next one starts from the current pose.
            wasInterrupted = IsBlending;
            if (wasInterrupted)
                pose.CopyTo(previousPose, 0);
            (previousState, previousTime) = (State, Time);
        }
        (blendDuration, blendElapsed) = (isFirst ? 0 : blendSeconds, 0);
        var exited = State;
        (State, Time) = (state, time);
        if (!isFirst)
            foreach (var behaviour in behaviours[exited])
                behaviour.OnExit(animator, exited, layerIndex);
        foreach (var behaviour in behaviours[state])
            behaviour.OnEnter(animator, state, layerIndex);
    }

    public void Advance(float seconds, Span<int> parameters)
    {
        Time += Repetitions(State, seconds);
        previousTime += previousState is null ? 0 : Repetitions(previousState, seconds);
        blendElapsed += seconds;
        foreach (var behaviour in behaviours[State])
            behaviour.OnUpdate(animator, State, layerIndex);
        if (FindTransition(layer.AnyState, parameters) is { } transition
            || (transition = FindTransition(State, parameters)) is not null)
        {
            transition.ResetTriggers(parameters);
            Enter(transition.Target, 0, transition.BlendSeconds);
        }
    }

    /// <summary>Combines the pose of this layer with that of the layers below.</summary>
    public void Apply(Span<BoneOffset> below)
    {
        SamplePose();
        if (layer.IsAdditive)
        {
            for (var i = 0; i < pose.Length; i++)
                below[i] = BoneOffset.Add(below[i], BoneOffset.Lerp(BoneOffset.None, pose[i], layer.Weight));
            return;
        }
        if (layerIndex == 0)
        {
            pose.CopyTo(below);
            return;
        }
        var progress = IsBlending ? blendElapsed / blendDuration : 1;
        for (var i = 0; i < pose.Length; i++)
        {
            // Bones that neither state moves are left to the layers below.
            var weight = (MovesBone(State, i) ? progress : 0)
                + (IsBlending && MovesBone(previousState, i) ? 1 - progress : 0);
            if (weight > 0)
                below[i] = BoneOffset.Lerp(below[i], pose[i], weight * layer.Weight);
        }
    }

    static bool MovesBone(AnimatorState? state, int bone) =>
        state is not null && Array.IndexOf(state.BoneIndices, bone) >= 0;

    static float Repetitions(AnimatorState state, float seconds) => seconds * state.Speed / (state.Clip?.Length ?? 1);

    AnimatorTransition? FindTransition(AnimatorState from, ReadOnlySpan<int> parameters)
    {
        foreach (var transition in from.Transitions)
            if (transition.IsPossible(parameters, Time))
                return transition;
        return null;
    }

    void SamplePose()
    {
        if (!IsBlending)
        {
            previousState = null;
            SamplePose(State, Time, pose);
            return;
        }
        if (!wasInterrupted)
            SamplePose(previousState!, previousTime, previousPose);
        SamplePose(State, Time, pose);
        var amount = blendElapsed / blendDuration;
        amount = amount * amount * (3 - 2 * amount);
        for (var i = 0; i < pose.Length; i++)
            pose[i] = BoneOffset.Lerp(previousPose[i], pose[i], amount);
    }

    static void SamplePose(AnimatorState state, float repetitions, Span<BoneOffset> pose)
    {
        pose.Fill(BoneOffset.None);
        if (state.Clip is not { } clip)
            return;
        var time = (clip.Loops ? repetitions - MathF.Floor(repetitions) : Math.Clamp(repetitions, 0, 1)) * clip.Length;
        for (var i = 0; i < clip.Tracks.Count; i++)
        {
            ref var bone = ref pose[state.BoneIndices[i]];
            var value = clip.Tracks[i].ValueAt(time);
            switch (clip.Tracks[i].Channel)
            {
                case Clip.Channel.Position:
                    bone.Position += value;
                    break;
                case Clip.Channel.Rotation:
                    bone.Rotation *= Angles.ToRotation(value);
                    break;
                default:
                    bone.Scale *= value;
                    break;
            }
        }
    }
}
