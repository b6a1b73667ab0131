/*
 * Places a canvas overlay beside a target position, keeps it there while the target moves, and
 * fades it through a CanvasGroup. A caller sets position and orientation once and may hand over a
 * marker with Follow; LateUpdate then repeats the placement in each frame with the stored
 * orientation. Subclasses supply the offset from the target and the actual move.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>An overlay on a canvas that points at an object and follows it.</summary>
public abstract class UIOverlay : Overlay
{
    protected const float fadeDuration = 0.2f;

    CanvasGroup? canvasGroup;

    public UIOverlayOrientation orientation { get; private set; }

    internal AnchorMarker? TargetMarker { get; private set; }

    CanvasGroup Group => canvasGroup ??= Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();

    public override void FadeAndContine()
    {
        // Without a marker LateUpdate stops moving the overlay, so it stays in place while it
        // fades.
        TargetMarker = null;
        Group.FadeTo(0, fadeDuration).Then(InvokeContinue);
    }

    public override void FadeOutOverlay() => Group.FadeTo(0, fadeDuration);

    public override void FadeInOverlay() => Group.FadeTo(1, fadeDuration);

    public override void HideOverlay() => Group.Alpha = 0;

    public virtual void SetOverlayPositionAndOrientation(Vector2 _positionSS, UIOverlayOrientation _orientation)
    {
        // The new orientation is passed along because the property still holds the old one until
        // the next line.
        UpdatePosition(_positionSS, _orientation);
        SetOrientation(_orientation);
    }

    public virtual void SetOrientation(UIOverlayOrientation _orientation) => orientation = _orientation;

    /// <summary>Adapts the overlay to the area of the object at which it points.</summary>
    public virtual void ReplicateRect(Rect _rect) { }

    public virtual void AdjustToFitOnScreen(Vector2 _positionSS) { }

    public abstract void SetOverlayPosition(Vector2 _positionSS);

    /// <summary>How far the overlay is from the position at which it points, in pixels.</summary>
    public abstract Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation);

    internal void Follow(AnchorMarker marker) => TargetMarker = marker;

    /// <summary>
    /// An enabled overlay starts transparent and needs FadeInOverlay to appear.
    /// </summary>
    protected override void OnEnable() => HideOverlay();

    protected override void LateUpdate()
    {
        if (TargetMarker.IsAlive())
            UpdatePosition(TargetMarker.GetAnchorPositionSS(), orientation);
    }

    void UpdatePosition(Vector2 targetPosition, UIOverlayOrientation _orientation)
    {
        var overlayPosition = targetPosition + CalculateOrientationAdjustment(_orientation);
        SetOverlayPosition(overlayPosition);
        // Comes last because it corrects the position that was just set.
        AdjustToFitOnScreen(overlayPosition);
    }
}
