namespace Korvu.Game.UI.Tweening;

// Restores the targets to their state before the animation.
public sealed partial class TweenData
{
    Vector3? startPosition, startRotation, startScale;
    float? startOpacity;

    /// <summary>Restores the targets to their state before the last play. Running animations continue.</summary>
    public void Reset(SceneObject _root)
    {
        Reset(_root, []);
        IsAnimating = false;
    }

    /// <summary>Copies the saved state from another copy of this animation.</summary>
    public void CopyStartValues(TweenData _other) =>
        (startPosition, startRotation, startScale, startOpacity) =
        (_other.startPosition, _other.startRotation, _other.startScale, _other.startOpacity);

    void SaveStartValues(SceneObject target) =>
        (startPosition, startRotation, startScale) = (target.LocalPosition, target.LocalAngles, target.LocalScale);

    /// <summary>
    /// Each property is restored only once, with the value that the first part of the sequence has saved. Later parts
    /// have saved values that the first part had already changed.
    /// </summary>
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
