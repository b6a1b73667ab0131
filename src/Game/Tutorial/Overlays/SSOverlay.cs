namespace Korvu.Game.Tutorial.Overlays;

/// <summary>An overlay that is placed in screen pixels. SS stands for screen space.</summary>
public abstract class SSOverlay : UIOverlay
{
    public RectTransform rectTransform => field ??= RectTransform.Of(Object);

    /// <summary>Screen pixels per canvas unit.</summary>
    protected float Scale => Object.GetInParents<Canvas>()?.PixelsPerUnit ?? 1;

    public override void SetOverlayPosition(Vector2 _positionSS)
    {
        if (Object.Parent?.Get<RectTransform>() is { } parent && parent.ScreenToLocal(_positionSS) is { } point)
            rectTransform.Place(anchor: new(0.5f), position: point - parent.Rect.Center,
                size: rectTransform.SizeDelta, pivot: new(0.5f));
    }

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation)
    {
        var halfSize = rectTransform.Size * Scale / 2;
        // An overlay that points to the left is to the right of its target.
        return _orientation switch
        {
            UIOverlayOrientation.Left => new(halfSize.X, 0),
            UIOverlayOrientation.Right => new(-halfSize.X, 0),
            UIOverlayOrientation.Up => new(0, -halfSize.Y),
            UIOverlayOrientation.Down => new(0, halfSize.Y),
            _ => Vector2.Zero,
        };
    }

    /// <summary>Currently unused.</summary>
    public virtual void SetOverlayBounds(Rect _bounds) { }
}
