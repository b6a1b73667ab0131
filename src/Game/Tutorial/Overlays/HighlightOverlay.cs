/*
 * Marks one area that the shade leaves bright; it draws nothing itself. Its size comes from
 * ReplicateRect for a screen marker, or from the marked object's scale for a world marker. Its own
 * scale, animated between 0 and 1, serves as the progress of the fade, which HighlightShade reads.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>An area of the screen that <see cref="HighlightShade"/> does not darken.</summary>
public sealed class HighlightOverlay : SSOverlay
{
    /// <summary>
    /// Corners are rounded as far as the area allows, up to this radius, so that small squares appear as circles.
    /// </summary>
    internal const float MaxCornerRadius = 200;

    const float SizeForUnscaledObject = 270, Margin = 22;

    Vector2 offsetFromMarker;

    public static Template Template { get; } = new("Highlight", static root =>
        root.Add<HighlightOverlay>(static overlay => overlay.rectTransform.SizeDelta = new(2 * MaxCornerRadius)));

    public override void SetOverlayPosition(Vector2 _positionSS)
    {
        // The position is worked out at full scale, then the scale of a running animation is
        // restored.
        var previousScale = Object.LocalScale;
        Object.LocalScale = Vector3.One;
        if (TargetMarker is { space: AnchorReplicationSpace.World } marker)
        {
            var markedObject = marker.Object.Parent!;
            // An object at scale 0.5 gets a square of 135.
            rectTransform.SizeDelta = new(SizeForUnscaledObject * markedObject.LocalScale.X);
        }
        base.SetOverlayPosition(_positionSS);
        // Added on each call, after the base has set the position anew.
        rectTransform.AnchoredPosition += offsetFromMarker;
        Object.LocalScale = previousScale;
    }

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation) => Vector2.Zero;

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        // Clears what an earlier ReplicateRect left, so that method must be called after this one.
        base.SetOrientation(_orientation);
        (rectTransform.SizeDelta, offsetFromMarker) = (new(2 * MaxCornerRadius), Vector2.Zero);
        World.Audio.Play("FTUE_Attention_1");
    }

    /// <summary>
    /// A rectangle of 100 by 60 gives a highlight of 144 by 104.
    /// </summary>
    public override void ReplicateRect(Rect _rect)
    {
        (rectTransform.SizeDelta, offsetFromMarker) = (_rect.Size + new Vector2(2 * Margin), _rect.Center);
        rectTransform.AnchoredPosition += offsetFromMarker;
    }

    public override void FadeAndContine()
    {
        base.FadeAndContine();
        Object.ScaleTo(0, fadeDuration);
    }

    public override void FadeOutOverlay()
    {
        base.FadeOutOverlay();
        Object.ScaleTo(0, fadeDuration);
    }

    public override void FadeInOverlay()
    {
        base.FadeInOverlay();
        // OutBack briefly exceeds 1, so HighlightShade caps the scale when it computes its
        // opacity.
        Object.ScaleTo(1, fadeDuration).WithEase(Ease.OutBack);
    }

    public override void HideOverlay()
    {
        base.HideOverlay();
        // At scale zero the shade skips this area, and FadeInOverlay can grow it from nothing.
        Object.LocalScale = Vector3.Zero;
    }
}
