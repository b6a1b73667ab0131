using Korvu.Engine.Tweens;
using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>A lamp that stays on while the stage goes dark. <see cref="HighlightShade"/> paints its light.</summary>
public sealed class HighlightOverlay : SSOverlay
{
    /// <summary>Corners are at most as round as this.</summary>
    internal const float Rounding = 200;

    /// <summary>Around a thing of the arena that has its usual size.</summary>
    const float Reach = 135;

    /// <summary>For what hangs over the edge of a thing, like the price of a power.</summary>
    const float Overhang = 22;

    /// <summary>From the marker to the middle of what it marks.</summary>
    Vector2 offset;

    public static Template Template { get; } = new("Highlight", static root =>
        root.Add<HighlightOverlay>(static overlay => overlay.rectTransform.SizeDelta = new(2 * Rounding)));

    public override void SetOverlayPosition(Vector2 _positionSS)
    {
        var scale = Object.LocalScale;
        Object.LocalScale = Vector3.One;
        if (Followed is { space: AnchorReplicationSpace.World } marker)
            rectTransform.SizeDelta = new(2 * Reach * marker.Object.Parent!.LocalScale.X);
        base.SetOverlayPosition(_positionSS);
        rectTransform.AnchoredPosition += offset;
        Object.LocalScale = scale;
    }

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation) => Vector2.Zero;

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        (rectTransform.SizeDelta, offset) = (new(2 * Rounding), Vector2.Zero);
        World.Audio.Play("FTUE_Attention_1");
    }

    public override void ReplicateRect(Rect _rect)
    {
        (rectTransform.SizeDelta, offset) = (_rect.Size + new Vector2(2 * Overhang), _rect.Center);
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
        Object.ScaleTo(1, fadeDuration).With(Ease.OutBack);
    }

    public override void HideOverlay()
    {
        base.HideOverlay();
        Object.LocalScale = Vector3.Zero;
    }
}
