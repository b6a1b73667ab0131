/*
 * Plays one animation on a target below a root object, or a sequence of child entries at their own
 * start times. Play finds the target, saves its start values and calls StartTween. For a sequence
 * this schedules calls of the children's Play, and otherwise it sets any start value and animates
 * one property. Finish runs at the end, raises OnComplete and clears IsAnimating. An instance
 * keeps track of a single run in currentTween, so separate runs need separate clones.
 */
using Korvu.Engine.Animation;
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Tweening;

/// <summary>An animation of one object, or a sequence of animations.</summary>
public sealed partial class TweenData
{
    Tween? currentTween, customTween;
    string? targetOverride;
    /// <summary>
    /// A negative number means that there is no override. Zero is a real override: it removes the
    /// delay or makes the duration 0.
    /// </summary>
    float durationOverride = -1, delayOverride = -1;

    public sealed record Group(string GroupName, Color GroupColour);

    public event Action? OnComplete;

    public string TweenName { get; set; } = "";

    /// <summary>The path from the root to the target, separated by "/". Empty for the root itself.</summary>
    public string TargetPath { get; set; } = "";

    public AnimationType AnimationType { get; init; }

    /// <summary>How long the animation takes after its <see cref="Delay"/>.</summary>
    public float Seconds { get; init; } = 1;

    public float Delay { get; init; }

    public Ease Easing { get; init; } = Ease.InOutQuad;

    public Curve EasingCurve { get; init; } = Curve.Linear;

    /// <summary>Only sequences can loop.</summary>
    public bool Loop { get; init; }

    /// <summary>A single number, such as an opacity, is stored in X.</summary>
    public Vector3 From { get; set; }

    public Vector3 To { get; set; } = Vector3.One;

    public IReadOnlyList<ChildTween> ChildTweens { get; set; } = [];

    /// <summary>Currently unused.</summary>
    public IReadOnlyList<Group> Groups { get; init; } = [];

    public bool IsAnimating { get; private set; }

    /// <summary>
    /// A sequence ends with its latest child: children that start at 0 s and 0.5 s and take 1 s and
    /// 0.8 s give 1.3 s. Max throws if a sequence has no children.
    /// </summary>
    public float Duration => AnimationType == AnimationType.Sequence
        ? ChildTweens.Max(static child => child.StartTime + child.Tween.Duration) : Delay + Seconds;

    public void SetTargetOverride(string? _targetPath) => targetOverride = _targetPath;

    public void SetDurationOverride(float _durationOverride) => durationOverride = _durationOverride;

    public void SetDelayOverride(float _delayOverride) => delayOverride = _delayOverride;

    /// <summary>
    /// Changes To itself, so the offsets of repeated calls add up.
    /// </summary>
    public void SetOverride_ToOffset(Vector3 _Offset) => To += _Offset;

    /// <summary>Currently unused.</summary>
    public void SetCustomTween(Tween _customTween)
    {
        customTween = _customTween.Then(Finish);
        // Every tween starts by itself, but this one must wait for Play.
        customTween.Kill();
    }

    /// <summary>If the animation is already playing, call <see cref="Stop"/> first.</summary>
    public Tween? Play(SceneObject _root)
    {
        var target = GetTarget(_root);
        // Must come before StartTween, which may move the target to its start value at once.
        SaveStartTransform(target);
        currentTween = StartTween(_root, target, durationOverride >= 0 ? durationOverride : Seconds);
        IsAnimating = currentTween is not null;
        // This type creates no tween that could call Finish later, so the event is raised here. A
        // sequence gets no delay of its own below; its timing comes from the start times of its
        // children.
        if (AnimationType == AnimationType.None)
            OnComplete?.Invoke();
        else if (AnimationType != AnimationType.Sequence)
            currentTween?.WithDelay(delayOverride >= 0 ? delayOverride : Delay);
        return currentTween;
    }

    public void Stop()
    {
        // The children run tweens of their own, which currentTween does not refer to, so they must
        // be stopped one by one.
        foreach (var child in ChildTweens)
            child.Tween.Tween.Stop();
        currentTween?.Kill();
        currentTween = null;
        IsAnimating = false;
    }

    public TweenData Clone()
    {
        // The shallow copy would share the child entries, and with them their playing state, so
        // they are cloned too. Handlers of OnComplete and the overrides are carried over to the
        // copy.
        var copy = (TweenData)MemberwiseClone();
        copy.ChildTweens = [.. ChildTweens.Select(static child => child with { Tween = child.Tween.Clone() })];
        return copy;
    }

    SceneObject GetTarget(SceneObject root)
    {
        // Only a null override falls back to TargetPath. A blank override wins over it and selects
        // the root.
        var path = targetOverride ?? TargetPath;
        return string.IsNullOrWhiteSpace(path) ? root : root.Find(path) ?? throw new InvalidOperationException(
            $"Could not find target gameobject at path '{path}' relative to root object '{root.Name}'");
    }

    Tween? StartTween(SceneObject root, SceneObject target, float seconds)
    {
        if (AnimationType == AnimationType.Sequence)
            return StartSequence(root);
        if (AnimationType == AnimationType.Custom)
        {
            // SetCustomTween has killed this tween, so it needs a restart to run. It already calls
            // Finish at its end, which is why Finish is not added here.
            customTween?.Restart();
            return customTween is null ? null : WithEasing(customTween);
        }
        return StartPropertyTween(target, seconds) is { } tween ? WithEasing(tween).Then(Finish) : null;
    }

    Tween StartSequence(SceneObject root)
    {
        Tween? sequence = null;
        // The children get the root of the sequence and not its target, so their paths are
        // relative to the same object.
        var timedCalls = ChildTweens.Select(child => (child.StartTime, (Action)(() => child.Tween.Tween.Play(root))));
        // The last call comes when the latest child ends. The local function captures the
        // variable, so it can restart the very sequence that calls it.
        return sequence = Tween.Sequence(root, timedCalls.Append((Duration, EndSequence)));

        void EndSequence()
        {
            // A looping sequence does not reach Finish, so it raises no OnComplete and IsAnimating
            // stays true until Stop.
            if (Loop)
                sequence!.Restart();
            else
                Finish();
        }
    }

    /// <summary>
    /// Start values are set immediately, while Play adds the delay to the returned tween
    /// afterwards. So a target with a delay already shows its start value while it waits.
    /// </summary>
    Tween? StartPropertyTween(SceneObject target, float seconds)
    {
        switch (AnimationType)
        {
            case AnimationType.None:
                return null;
            case AnimationType.Scale:
                target.LocalScale = From;
                return target.ScaleTo(To, seconds);
            // Only X counts: a From.X of 0.5 gives the scale (0.5, 0.5, 0.5).
            case AnimationType.ScaleUniform:
                target.LocalScale = new Vector3(From.X);
                return target.ScaleTo(To.X, seconds);
            case AnimationType.ScaleUniformTo:
                return target.ScaleTo(To.X, seconds);
            case AnimationType.Translate:
                target.Position = From;
                return target.MoveTo(To, seconds);
            case AnimationType.TranslateLocal:
                target.LocalPosition = From;
                return target.MoveLocalTo(To, seconds);
            // To is an offset here: a target at (100, 0, 0) with a To of (0, 50, 0) ends at (100,
            // 50, 0).
            case AnimationType.TranslateRelative:
                return target.MoveTo(target.Position + To, seconds);
            case AnimationType.TranslateTo:
                return target.MoveTo(To, seconds);
            // The animation ends where the target is now, so that position is read before From is
            // added. At (0, 100, 0) with a From of (0, -200, 0), it moves from (0, -100, 0) back
            // to (0, 100, 0).
            case AnimationType.TranslateRelativeFrom:
                var endPosition = target.Position;
                target.Position += From;
                return target.MoveTo(endPosition, seconds);
            case AnimationType.TranslateLocalFrom:
                var localEndPosition = target.LocalPosition;
                target.LocalPosition += From;
                return target.MoveLocalTo(localEndPosition, seconds);
            case AnimationType.TranslateAnchoredPosition:
                var rect = target.Get<RectTransform>() ?? throw new InvalidCastException(
                    "Tween target is not a RectTransform. Cannot do TranslateAnchoredPosition animation.");
                rect.AnchoredPosition = new Vector2(From.X, From.Y);
                return rect.MoveAnchoredPositionTo(new Vector2(To.X, To.Y), seconds);
            case AnimationType.Rotate:
                target.Rotation = Angles.ToRotation(From);
                return target.RotateTo(Angles.ToRotation(To), seconds);
            case AnimationType.RotateLocal:
                target.LocalAngles = From;
                return target.RotateLocalTo(Angles.ToRotation(To), seconds);
            // Replaces only the Z angle, taken from the X of From and To, and keeps the other two
            // as they are now.
            case AnimationType.RotateZ:
                var angles = Angles.FromRotation(target.Rotation);
                target.Rotation = Angles.ToRotation(angles with { Z = From.X });
                return target.RotateTo(Angles.ToRotation(angles with { Z = To.X }), seconds);
            case AnimationType.RotateZLocal:
                var localAngles = target.LocalAngles;
                target.LocalAngles = localAngles with { Z = From.X };
                return target.RotateLocalTo(Angles.ToRotation(localAngles with { Z = To.X }), seconds);
            case AnimationType.RotateZRelative:
                return target.RotateLocalTo(target.Rotation * Angles.ToRotation(new(0, 0, To.X)), seconds);
            case AnimationType.Fade:
                return Fade(target, seconds);
            default:
                throw new InvalidOperationException($"Invalid animation type: {AnimationType}");
        }
    }

    Tween? Fade(SceneObject target, float seconds)
    {
        // Without a component that has an opacity, the result is null, so Play leaves IsAnimating
        // false and OnComplete is not raised.
        if (GetAlpha(target) is not { } alpha)
        {
            QVLog.Error($"{target.Name} has no CanvasGroup, Image or SpriteRenderer to perform Fade tween on");
            return null;
        }
        // Must be saved before the next line overwrites it, because Reset restores this value.
        startOpacity = alpha;
        SetAlpha(target, From.X);
        // GetAlpha has found one of the two components, so without a CanvasGroup there must be a
        // Graphic.
        return target.Get<CanvasGroup>()?.FadeTo(To.X, seconds) ?? target.Get<Graphic>()!.FadeTo(To.X, seconds);
    }

    Tween WithEasing(Tween tween) =>
        Easing == Ease.AnimationCurve ? tween.WithEase(progress => EasingCurve[progress]) : tween.WithEase(Easing);

    void Finish()
    {
        var finishedTween = currentTween;
        OnComplete?.Invoke();
        // A handler of OnComplete may have started the animation again.
        if (currentTween == finishedTween)
            IsAnimating = false;
    }
}
