using Korvu.Engine.Tweens;
using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>A highlighted area. <see cref="HighlightShade"/> darkens the rest of the screen.</summary>
public sealed class HighlightOverlay : SSOverlay
{
    internal const float MaxCornerRadius = 200;

    /// <summary>
    /// Half the width of the highlight around an object in the arena. It is multiplied by the object's scale.
    /// </summary>
    const float ArenaRadius = 135;

    /// <summary>Space for parts beyond the edge of an object, such as the price of a power.</summary>
    const float Margin = 22;

    /// <summary>The vector from the marker to the centre of the marked object.</summary>
    Vector2 offset;

    public static Template Template { get; } = new("Highlight", static root =>
        root.Add<HighlightOverlay>(static overlay => overlay.rectTransform.SizeDelta = new(2 * MaxCornerRadius)));

    public override void SetOverlayPosition(Vector2 _positionSS)
    {
        var scale = Object.LocalScale;
        Object.LocalScale = Vector3.One;
        if (FollowedMarker is { space: AnchorReplicationSpace.World } marker)
            rectTransform.SizeDelta = new(2 * ArenaRadius * marker.Object.Parent!.LocalScale.X);
        base.SetOverlayPosition(_positionSS);
        rectTransform.AnchoredPosition += offset;
        Object.LocalScale = scale;
    }

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation) => Vector2.Zero;

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        (rectTransform.SizeDelta, offset) = (new(2 * MaxCornerRadius), Vector2.Zero);
        World.Audio.Play("FTUE_Attention_1");
    }

    public override void ReplicateRect(Rect _rect)
    {
        (rectTransform.SizeDelta, offset) = (_rect.Size + new Vector2(2 * Margin), _rect.Center);
        rectTransform.AnchoredPosition += offset;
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
        Object.ScaleTo(1, fadeDuration).WithEase(Ease.OutBack);
    }

    public override void HideOverlay()
    {
        base.HideOverlay();
        Object.LocalScale = Vector3.Zero;
    }
}
