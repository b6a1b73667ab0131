/*
 * Keeps the active state of a layer, its time and any running blend, and turns them into bone
 * offsets. In each frame, Advance moves the times, runs the behaviours and takes at most one
 * transition; ApplyTo then samples the clips and merges the result into the pose of all layers.
 * Both transitions and Animator.Play change the state through Enter. The two pose arrays are
 * addressed by the controller's bone indices, and layerPose keeps its content between frames
 * because an interrupted blend continues from it.
 */
namespace Korvu.Engine.Animation;

/// <summary>Plays one layer of an animator.</summary>
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly int layerIndex;
    readonly AnimatorLayer layer;
    readonly Dictionary<AnimatorState, StateBehaviour[]> behaviours;
    readonly BoneOffset[] layerPose, previousPose;
    AnimatorState? previousState;
    float previousStateTime, blendDuration, elapsedBlendTime;
    bool blendsFromFrozenPose;

    public LayerPlayer(Animator animator, int layerIndex, AnimatorController controller)
    {
        this.animator = animator;
        this.layerIndex = layerIndex;
        layer = controller.Layers[layerIndex];
        // Each player creates its own behaviours, so animators that share a controller get
        // separate instances.
        behaviours = layer.States.ToDictionary(
            state => state, state => state.BehaviourFactories.Select(create => create()).ToArray());
        layerPose = new BoneOffset[controller.BoneNames.Count];
        previousPose = new BoneOffset[controller.BoneNames.Count];
        // A layer needs at least one state, or this throws.
        State = layer.States[0];
    }

    public AnimatorState State { get; private set; }

    public float NormalizedTime { get; private set; }

    public bool IsBlending => elapsedBlendTime < blendDuration;

    public IEnumerable<StateBehaviour> Behaviours => behaviours.Values.SelectMany(stateBehaviours => stateBehaviours);

    public void EnterFirstState()
    {
        foreach (var behaviour in behaviours[State])
            behaviour.OnEnter(animator, State, layerIndex);
    }

    /// <summary>
    /// The state must have been in this layer when the player was created, since its behaviours are
    /// looked up in the dictionary. State and time change before the behaviours are called, so even
    /// OnExit sees the new state as the animator's current one.
    /// </summary>
    public void Enter(AnimatorState state, float normalizedTime, float blendSeconds)
    {
        if (blendSeconds > 0)
        {
            // Only two states can be blended. If a blend is interrupted, its last mixed pose is
            // frozen and becomes the start of the new blend, so the bones do not jump. IsBlending
            // must be read before the blend times are reset below.
            blendsFromFrozenPose = IsBlending;
            if (blendsFromFrozenPose)
                layerPose.CopyTo(previousPose, 0);
            (previousState, previousStateTime) = (State, NormalizedTime);
        }
        (blendDuration, elapsedBlendTime) = (blendSeconds, 0);
        var exitedState = State;
        (State, NormalizedTime) = (state, normalizedTime);
        foreach (var behaviour in behaviours[exitedState])
            behaviour.OnExit(animator, exitedState, layerIndex);
        foreach (var behaviour in behaviours[state])
            behaviour.OnEnter(animator, state, layerIndex);
    }

    public void Advance(float seconds, Span<int> parameters)
    {
        NormalizedTime += ToNormalizedTime(State, seconds);
        previousStateTime += previousState is null ? 0 : ToNormalizedTime(previousState, seconds);
        elapsedBlendTime += seconds;
        // Behaviours run before the transitions are checked, so a parameter set in OnUpdate can
        // cause a transition in the same frame.
        foreach (var behaviour in behaviours[State])
            behaviour.OnUpdate(animator, State, layerIndex);
        // For the transitions of AnyState too, the time that counts is that of the current state.
        if (FindTransition(layer.AnyState, parameters) is { } transition
            || (transition = FindTransition(State, parameters)) is not null)
        {
            // Triggers are reset before Enter, so one that is set again in OnEnter or OnExit
            // survives.
            transition.ResetTriggers(parameters);
            Enter(transition.Target, normalizedTime: 0, transition.BlendSeconds);
        }
    }

    public void ApplyTo(Span<BoneOffset> combinedPose)
    {
        UpdateLayerPose();
        if (layer.IsAdditive)
        {
            // The weight scales the offset before it is added: at 0.5, a shift of 0.2 becomes 0.1.
            for (var i = 0; i < layerPose.Length; i++)
                combinedPose[i] = BoneOffset.Add(combinedPose[i],
                    BoneOffset.Lerp(BoneOffset.None, layerPose[i], layer.Weight));
            return;
        }
        // The first layer has nothing below it, so it fills the whole pose and its weight is not
        // used.
        if (layerIndex == 0)
        {
            layerPose.CopyTo(combinedPose);
            return;
        }
        var blendProgress = IsBlending ? elapsedBlendTime / blendDuration : 1;
        for (var i = 0; i < layerPose.Length; i++)
        {
            // Bones that neither state moves keep the pose of the lower layers. At a progress of
            // 0.25, a bone moved only by the new state weighs 0.25, one moved only by the previous
            // state 0.75, and one moved by both 1.
            var boneWeight = (MovesBone(State, i) ? blendProgress : 0)
                + (IsBlending && MovesBone(previousState, i) ? 1 - blendProgress : 0);
            if (boneWeight > 0)
                combinedPose[i] = BoneOffset.Lerp(combinedPose[i], layerPose[i], boneWeight * layer.Weight);
        }
    }

    static bool MovesBone(AnimatorState? state, int boneIndex) =>
        state is not null && Array.IndexOf(state.BoneIndices, boneIndex) >= 0;

    /// <summary>
    /// States without a clip count as one second long. With a clip of 4 seconds and speed 2, half a
    /// second adds 0.25.
    /// </summary>
    static float ToNormalizedTime(AnimatorState state, float seconds) =>
        seconds * state.Speed / (state.Clip?.Length ?? 1);

    AnimatorTransition? FindTransition(AnimatorState state, ReadOnlySpan<int> parameters)
    {
        foreach (var transition in state.Transitions)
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
        // The previous state is set whenever a blend starts and cleared only after it ends, so it
        // is not null here. Its clip keeps playing during the blend, unless the pose is frozen.
        if (!blendsFromFrozenPose)
            SamplePose(previousState!, previousStateTime, previousPose);
        SamplePose(State, NormalizedTime, layerPose);
        var blendProgress = elapsedBlendTime / blendDuration;
        // Eases the blend in and out: a progress of 0.25 becomes about 0.16, while 0.5 stays 0.5.
        var easedProgress = blendProgress * blendProgress * (3 - 2 * blendProgress);
        for (var i = 0; i < layerPose.Length; i++)
            layerPose[i] = BoneOffset.Lerp(previousPose[i], layerPose[i], easedProgress);
    }

    static void SamplePose(AnimatorState state, float normalizedTime, Span<BoneOffset> pose)
    {
        pose.Fill(BoneOffset.None);
        if (state.Clip is not { } clip)
            return;
        // A normalized time of 2.25 in a clip of 2 seconds gives 0.5 seconds if it loops,
        // otherwise the clip holds its end at 2.
        var clipTime = clip.Length
            * (clip.Loops ? normalizedTime - MathF.Floor(normalizedTime) : Math.Clamp(normalizedTime, 0, 1));
        for (var i = 0; i < clip.Tracks.Count; i++)
        {
            // Tracks accumulate, so several tracks of one bone and channel combine instead of
            // replacing each other.
            ref var boneOffset = ref pose[state.BoneIndices[i]];
            var value = clip.Tracks[i].ValueAt(clipTime);
            switch (clip.Tracks[i].Channel)
            {
                case AnimationClip.Channel.Position:
                    boneOffset.Position += value;
                    break;
                case AnimationClip.Channel.Rotation:
                    boneOffset.Rotation *= Angles.ToRotation(value);
                    break;
                default:
                    boneOffset.Scale *= value;
                    break;
            }
        }
    }
}
