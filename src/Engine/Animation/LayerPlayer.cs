namespace Korvu.Engine.Animation;

/// <summary>
/// The state of one animator in one layer: the current animation, and the previous one while it fades out.
/// </summary>
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly int index;
    readonly AnimatorLayer layer;
    readonly Dictionary<AnimatorState, StateBehaviour[]> behaviours;
    readonly BoneOffset[] pose, frozen;
    AnimatorState? leaving;
    float leavingTime, blend, blended;
    bool fromFrozen;

    public LayerPlayer(Animator animator, int index, AnimatorController controller)
    {
        this.animator = animator;
        this.index = index;
        layer = controller.Layers[index];
        behaviours =
            layer.States.ToDictionary(state => state, state => state.Behaviours.Select(make => make()).ToArray());
        pose = new BoneOffset[controller.Bones.Count];
        frozen = new BoneOffset[controller.Bones.Count];
        State = layer.States[0];
    }

    public AnimatorState State { get; private set; }

    /// <summary>How often the clip has been played since the state began.</summary>
    public float Time { get; private set; }

    public bool IsBlending => blended < blend;

    public IEnumerable<StateBehaviour> Behaviours => behaviours.Values.SelectMany(all => all);

    public void Enter(AnimatorState state, float time, float blendSeconds, bool first = false)
    {
        if (blendSeconds > 0 && !first)
        {
            // If a transition is interrupted, the next one starts from the current pose.
            fromFrozen = IsBlending;
            if (fromFrozen)
                pose.CopyTo(frozen, 0);
            (leaving, leavingTime) = (State, Time);
        }
        (blend, blended) = (first ? 0 : blendSeconds, 0);
        var left = State;
        (State, Time) = (state, time);
        if (!first)
            foreach (var behaviour in behaviours[left])
                behaviour.OnExit(animator, left, index);
        foreach (var behaviour in behaviours[state])
            behaviour.OnEnter(animator, state, index);
    }

    public void Advance(float seconds, Span<int> parameters)
    {
        Time += Rounds(State, seconds);
        leavingTime += leaving is null ? 0 : Rounds(leaving, seconds);
        blended += seconds;
        foreach (var behaviour in behaviours[State])
            behaviour.OnUpdate(animator, State, index);
        if (FindOpen(layer.AnyState, parameters) is { } way || (way = FindOpen(State, parameters)) is not null)
        {
            way.UseTriggers(parameters);
            Enter(way.Target, 0, way.Blend);
        }
    }

    /// <summary>Combines this layer with the ones below.</summary>
    public void Apply(Span<BoneOffset> below)
    {
        Sample();
        if (layer.IsAdditive)
        {
            for (var i = 0; i < pose.Length; i++)
                below[i] = BoneOffset.Add(below[i], BoneOffset.Lerp(BoneOffset.None, pose[i], layer.Weight));
            return;
        }
        if (index == 0)
        {
            pose.CopyTo(below);
            return;
        }
        var arrived = IsBlending ? blended / blend : 1;
        for (var i = 0; i < pose.Length; i++)
        {
            // Bones that neither state moves are left to the layers below.
            var share = (Moves(State, i) ? arrived : 0) + (IsBlending && Moves(leaving, i) ? 1 - arrived : 0);
            if (share > 0)
                below[i] = BoneOffset.Lerp(below[i], pose[i], share * layer.Weight);
        }
    }

    static bool Moves(AnimatorState? state, int bone) =>
        state is not null && Array.IndexOf(state.BoneIndices, bone) >= 0;

    static float Rounds(AnimatorState state, float seconds) => seconds * state.Speed / (state.Clip?.Length ?? 1);

    AnimatorTransition? FindOpen(AnimatorState from, ReadOnlySpan<int> parameters)
    {
        foreach (var transition in from.Transitions)
            if (transition.IsOpen(parameters, Time))
                return transition;
        return null;
    }

    void Sample()
    {
        if (!IsBlending)
        {
            leaving = null;
            Sample(State, Time, pose);
            return;
        }
        if (!fromFrozen)
            Sample(leaving!, leavingTime, frozen);
        Sample(State, Time, pose);
        var amount = blended / blend;
        amount = amount * amount * (3 - 2 * amount);
        for (var i = 0; i < pose.Length; i++)
            pose[i] = BoneOffset.Lerp(frozen[i], pose[i], amount);
    }

    static void Sample(AnimatorState state, float rounds, Span<BoneOffset> pose)
    {
        pose.Fill(BoneOffset.None);
        if (state.Clip is not { } clip)
            return;
        var time = (clip.Loops ? rounds - MathF.Floor(rounds) : Math.Clamp(rounds, 0, 1)) * clip.Length;
        for (var i = 0; i < clip.Tracks.Count; i++)
        {
            ref var bone = ref pose[state.BoneIndices[i]];
            var value = clip.Tracks[i].At(time);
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
