namespace Korvu.Game.UI.Tweening;

// The way back to how the target was before the last play.
public sealed partial class TweenData
{
    Vector3? startPosition, startRotation, startScale;
    float? startOpacity;

    /// <summary>Brings the targets back to where they were before the last play. What still runs goes on.</summary>
    public void Reset(SceneObject _root)
    {
        Reset(_root, []);
        IsAnimating = false;
    }

    /// <summary>Takes what another copy remembers of the time before its last play.</summary>
    public void CopyStartValues(TweenData _other) =>
        (startPosition, startRotation, startScale, startOpacity) =
        (_other.startPosition, _other.startRotation, _other.startScale, _other.startOpacity);

    void Remember(SceneObject target) =>
        (startPosition, startRotation, startScale) = (target.LocalPosition, target.LocalAngles, target.LocalScale);

    /// <summary>The first to remember a property restores it: later parts of a sequence have seen the earlier ones at work.</summary>
    void Reset(SceneObject root, HashSet<(SceneObject, string)> restored)
    {
        var target = GetTarget(root);
        if (startPosition is { } position && restored.Add((target, nameof(position))))
            target.LocalPosition = position;
        if (startRotation is { } rotation && restored.Add((target, nameof(rotation))))
            target.LocalAngles = rotation;
        if (startScale is { } scale && restored.Add((target, nameof(scale))))
            target.LocalScale = scale;
        if (startOpacity is { } opacity && restored.Add((target, nameof(opacity))))
            SetAlpha(target, opacity);
        foreach (var child in ChildTweens.OrderBy(static child => child.StartTime))
            child.Tween.Tween.Reset(root, restored);
    }

    static float? GetAlpha(SceneObject target) => target.Get<CanvasGroup>()?.Alpha ?? target.Get<Graphic>()?.Color.A;

    static void SetAlpha(SceneObject target, float alpha)
    {
        if (target.Get<CanvasGroup>() is { } group)
            group.Alpha = alpha;
        else if (target.Get<Graphic>() is { } graphic)
            graphic.Color = graphic.Color.WithAlpha(alpha);
    }
}
