namespace Korvu.Engine.Animation;

/// <summary>Plays one layer for one animator: the current state, and the previous one while it fades out.</summary>
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly int layerIndex;
    readonly AnimatorLayer layer;
    readonly Dictionary<AnimatorState, StateBehaviour[]> behaviours;
    readonly BoneOffset[] layerPose, previousPose;
    AnimatorState? previousState;
    float previousNormalizedTime, blendDuration, blendElapsed;
    bool startsFromFixedPose;

    public LayerPlayer(Animator animator, int layerIndex, AnimatorController controller)
    {
        this.animator = animator;
        this.layerIndex = layerIndex;
        layer = controller.Layers[layerIndex];
        behaviours = layer.States.ToDictionary(
            state => state, state => state.BehaviourFactories.Select(create => create()).ToArray());
        layerPose = new BoneOffset[controller.BoneNames.Count];
        previousPose = new BoneOffset[controller.BoneNames.Count];
        State = layer.States[0];
    }

    public AnimatorState State { get; private set; }

    /// <summary>How many times the clip has been played since the state began.</summary>
    public float NormalizedTime { get; private set; }

    public bool IsBlending => blendElapsed < blendDuration;

    public IEnumerable<StateBehaviour> Behaviours => behaviours.Values.SelectMany(stateBehaviours => stateBehaviours);

    public void Enter(AnimatorState state, float normalizedTime, float blendSeconds, bool isFirstState = false)
    {
        if (blendSeconds > 0 && !isFirstState)
        {
            // A transition that interrupts another one starts from the pose that is visible at this moment.
            startsFromFixedPose = IsBlending;
            if (startsFromFixedPose)
                layerPose.CopyTo(previousPose, 0);
            (previousState, previousNormalizedTime) = (State, NormalizedTime);
        }
        (blendDuration, blendElapsed) = (isFirstState ? 0 : blendSeconds, 0);
        var exitedState = State;
        (State, NormalizedTime) = (state, normalizedTime);
        if (!isFirstState)
            foreach (var behaviour in behaviours[exitedState])
                behaviour.OnExit(animator, exitedState, layerIndex);
        foreach (var behaviour in behaviours[state])
            behaviour.OnEnter(animator, state, layerIndex);
    }

    public void Advance(float seconds, Span<int> parameters)
    {
        NormalizedTime += Repetitions(State, seconds);
        previousNormalizedTime += previousState is null ? 0 : Repetitions(previousState, seconds);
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

    /// <summary>Puts the pose of this layer on top of the combined pose of the layers below it.</summary>
    public void Apply(Span<BoneOffset> combinedPose)
    {
        UpdateLayerPose();
        if (layer.IsAdditive)
        {
            for (var i = 0; i < layerPose.Length; i++)
                combinedPose[i] = BoneOffset.Add(combinedPose[i],
                    BoneOffset.Lerp(BoneOffset.None, layerPose[i], layer.Weight));
            return;
        }
        if (layerIndex == 0)
        {
            layerPose.CopyTo(combinedPose);
            return;
        }
        var progress = IsBlending ? blendElapsed / blendDuration : 1;
        for (var i = 0; i < layerPose.Length; i++)
        {
            // A bone that neither the old nor the new state moves keeps its pose from the layers below.
            var weight = (MovesBone(State, i) ? progress : 0)
                + (IsBlending && MovesBone(previousState, i) ? 1 - progress : 0);
            if (weight > 0)
                combinedPose[i] = BoneOffset.Lerp(combinedPose[i], layerPose[i], weight * layer.Weight);
        }
    }

    static bool MovesBone(AnimatorState? state, int boneIndex) =>
        state is not null && Array.IndexOf(state.BoneIndices, boneIndex) >= 0;

    static float Repetitions(AnimatorState state, float seconds) => seconds * state.Speed / (state.Clip?.Length ?? 1);

    AnimatorTransition? FindTransition(AnimatorState from, ReadOnlySpan<int> parameters)
    {
        foreach (var transition in from.Transitions)
            if (transition.IsPossible(parameters, NormalizedTime))
                return transition;
        return null;
    }

    void UpdateLayerPose()
    {
        if (!IsBlending)
        {
            previousState = null;
            SamplePose(State, NormalizedTime, layerPose);
            return;
        }
        if (!startsFromFixedPose)
            SamplePose(previousState!, previousNormalizedTime, previousPose);
        SamplePose(State, NormalizedTime, layerPose);
        var amount = blendElapsed / blendDuration;
        amount = amount * amount * (3 - 2 * amount);
        for (var i = 0; i < layerPose.Length; i++)
            layerPose[i] = BoneOffset.Lerp(previousPose[i], layerPose[i], amount);
    }

    static void SamplePose(AnimatorState state, float normalizedTime, Span<BoneOffset> pose)
    {
        pose.Fill(BoneOffset.None);
        if (state.Clip is not { } clip)
            return;
        var seconds = clip.Length
            * (clip.Loops ? normalizedTime - MathF.Floor(normalizedTime) : Math.Clamp(normalizedTime, 0, 1));
        for (var i = 0; i < clip.Tracks.Count; i++)
        {
            ref var bone = ref pose[state.BoneIndices[i]];
            var value = clip.Tracks[i].ValueAt(seconds);
            switch (clip.Tracks[i].Channel)
            {
                case AnimationClip.Channel.Position:
                    bone.Position += value;
                    break;
                case AnimationClip.Channel.Rotation:
                    bone.Rotation *= Angles.ToRotation(value);
                    break;
                default:
                    bone.Scale *= value;
                    break;
            }
        }
    }
}
