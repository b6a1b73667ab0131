/*
 * Remembers the state of a target when an animation starts and puts it back later. Play saves the
 * transform and Fade the opacity, and Reset then walks through the child tweens with one shared
 * set of restored properties. A start value that is null has not been saved, so Reset leaves that
 * property alone.
 */
namespace Korvu.Game.UI.Tweening;

public sealed partial class TweenData
{
    Vector3? startPosition, startRotation, startScale;
    float? startOpacity;

    /// <summary>
    /// Restores the targets to their state before the last <see cref="Play"/>. Call <see cref="Stop"/> first.
    /// </summary>
    public void Reset(SceneObject _root)
    {
        Reset(_root, []);
        IsAnimating = false;
    }

    /// <summary>Currently unused.</summary>
    public void CopyStartValues(TweenData _other) =>
        (startPosition, startRotation, startScale, startOpacity) =
        (_other.startPosition, _other.startRotation, _other.startScale, _other.startOpacity);

    void SaveStartTransform(SceneObject target) =>
        (startPosition, startRotation, startScale) = (target.LocalPosition, target.LocalAngles, target.LocalScale);

    /// <summary>
    /// Restores each property only once, because only the first animation of a property has saved the original value.
    /// </summary>
    void Reset(SceneObject root, HashSet<(SceneObject, string)> restoredProperties)
    {
        var target = GetTarget(root);
        if (startPosition is { } position && restoredProperties.Add((target, nameof(position))))
            target.LocalPosition = position;
        if (startRotation is { } rotation && restoredProperties.Add((target, nameof(rotation))))
            target.LocalAngles = rotation;
        if (startScale is { } scale && restoredProperties.Add((target, nameof(scale))))
            target.LocalScale = scale;
        if (startOpacity is { } opacity && restoredProperties.Add((target, nameof(opacity))))
            SetAlpha(target, opacity);
        // If two children move the same object at 0 s and 0.5 s, the first has saved the original
        // position and the second one a position on the way. Ordering by start time lets the first
        // one win.
        foreach (var child in ChildTweens.OrderBy(static child => child.StartTime))
            child.Tween.Tween.Reset(root, restoredProperties);
    }

    /// <summary>
    /// Looks in the same order as SetAlpha, so the value is restored where it was read. Null means
    /// that the target has neither component.
    /// </summary>
    static float? GetAlpha(SceneObject target) => target.Get<CanvasGroup>()?.Alpha ?? target.Get<Graphic>()?.Color.A;

    static void SetAlpha(SceneObject target, float alpha)
    {
        if (target.Get<CanvasGroup>() is { } group)
            group.Alpha = alpha;
        else if (target.Get<Graphic>() is { } graphic)
            graphic.Color = graphic.Color.WithAlpha(alpha);
    }
}
