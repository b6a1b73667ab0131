using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// A paw that demonstrates an action again and again: pressing a button, or dragging a card onto the table.
/// </summary>
public sealed class SSArrowOverlay : SSOverlay
{
    const float PawScale = 0.72f, PressSeconds = 1.6f, PressDepth = 26, DragSeconds = 2.6f, DragStartY = 48;

    /// <summary>With a longer drag, the paw would cover fighters.</summary>
    const float DragLength = 300;

    /// <summary>The card that the paw drags is enlarged while the pointer is over it.</summary>
    static readonly Vector2 EnlargedCardHalfSize = new(170, 300);

    /// <summary>
    /// Relative to the size of the object that the paw points to. Closer to the centre, the paw would cover the
    /// object's text.
    /// </summary>
    const float RelativeDistanceToCenter = 0.3f;

    public float rotationOffset;

    /// <summary>The picture of the paw.</summary>
    public RectTransform arrowSprite = null!;

    bool showsDrag;

    /// <summary>Relative to the <see cref="AnchorMarker"/> on the object that the paw points to.</summary>
    Rect targetArea;
    float elapsedSeconds;

    public static Template Template { get; } = new("Arrow", root => root.Add<SSArrowOverlay>(overlay =>
    {
        var paw = root.AddPainting(new PointingPaw());
        paw.IsRaycastTarget = false;
        overlay.arrowSprite = paw.Area;
        paw.Area.Place(new(0.5f), default, PointingPaw.Size, new(0.5f, 0));
        paw.Object.LocalScale = new(PawScale);
    }));

    public override void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        (showsDrag, elapsedSeconds) = (_source == ContinueSourceEnum.CardPlayed, 0);
        base.Init(_source, _inverseFades);
    }

    public override void ReplicateRect(Rect _rect) => targetArea = _rect;

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation) =>
        Scale * (targetArea.Center + targetArea.Size * RelativeDistanceToCenter * _orientation switch
        {
            UIOverlayOrientation.Left => new(1, 0),
            UIOverlayOrientation.Right => new(-1, 0),
            UIOverlayOrientation.Up => new(0, -1),
            UIOverlayOrientation.Down => new(0, 1),
            _ => Vector2.Zero,
        });

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        targetArea = default;
        World.Audio.Play("FTUE_Attention_1");
        Object.LocalAngles = new(0, 0, rotationOffset + _orientation switch
        {
            UIOverlayOrientation.Left => -90,
            UIOverlayOrientation.Right => 90,
            UIOverlayOrientation.Up => 180,
            _ => 0,
        });
    }

    protected override void Update()
    {
        elapsedSeconds += Time.Delta;
        var progress = elapsedSeconds / (showsDrag ? DragSeconds : PressSeconds) % 1;
        // The paw disappears while the pointer is over the card, so that the player can read the card.
        arrowSprite.Object.Get<ArtworkImage>()!.Color =
            Color.White.WithAlpha(!showsDrag ? 1 : IsOverCard(World.Input.PointerPosition) ? 0
                : 1 - SmoothStep((progress - 0.8f) * 8));
        // A drag always has the orientation Up, which turns the overlay upside down. So a lower Y moves the paw up.
        arrowSprite.AnchoredPosition = showsDrag
            ? new(0, DragStartY - DragLength * SmoothStep((progress - 0.5f) * 4))
            : new(0, PressDepth * (1 - SmoothStep(MathF.Sin(progress * MathF.PI) * 1.4f)));

        static float SmoothStep(float x)
        {
            x = Math.Clamp(x, 0, 1);
            return x * x * (3 - 2 * x);
        }
    }

    bool IsOverCard(Vector2 pointer) =>
        rectTransform.ScreenToLocal(pointer) is { } point && MathF.Abs(point.X) < EnlargedCardHalfSize.X
        && MathF.Abs(point.Y) < EnlargedCardHalfSize.Y;
}
