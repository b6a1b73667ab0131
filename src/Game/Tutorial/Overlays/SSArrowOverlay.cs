using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// A paw that demonstrates an action again and again: pressing a button, or dragging a card onto the table.
/// </summary>
public sealed class SSArrowOverlay : SSOverlay
{
    const float PawScale = 0.72f, PressSeconds = 1.6f, PressDepth = 26, DragSeconds = 2.6f, DragStartY = 48;

    /// <summary>The drag ends at the edge of the table, so that the paw covers no fighters.</summary>
    const float DragLength = 300;

    /// <summary>Half the size of a card in the hand while the pointer enlarges it.</summary>
    static readonly Vector2 HalfCardSize = new(170, 300);

    /// <summary>
    /// The distance between the paw and the centre of an object, as a fraction of the object's size. At this distance,
    /// the paw covers no text.
    /// </summary>
    const float TouchOffset = 0.3f;

    public float rotationOffset;

    /// <summary>The picture of the paw. The toes are at the position of the overlay.</summary>
    public RectTransform arrowSprite = null!;

    bool isDrag;

    /// <summary>The area of the object that the paw touches, relative to its <see cref="AnchorMarker"/>.</summary>
    Rect touchedArea;
    float time;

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
        (isDrag, time) = (_source == ContinueSourceEnum.CardPlayed, 0);
        base.Init(_source, _inverseFades);
    }

    public override void ReplicateRect(Rect _rect) => touchedArea = _rect;

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation) =>
        Scale * (touchedArea.Center + touchedArea.Size * TouchOffset * _orientation switch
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
        touchedArea = default;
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
        time += Time.Delta;
        var progress = time / (isDrag ? DragSeconds : PressSeconds) % 1;
        // The paw disappears while the pointer is over the card, because the player wants to read it.
        arrowSprite.Object.Get<Painting>()!.Color =
            Color.White.WithAlpha(!isDrag ? 1 : IsOverCard(World.Input.PointerPosition) ? 0
                : 1 - Smooth((progress - 0.8f) * 8));
        // The paw waits below the card's name before it drags the card.
        arrowSprite.AnchoredPosition = isDrag
            ? new(0, DragStartY - DragLength * Smooth((progress - 0.5f) * 4))
            : new(0, PressDepth * (1 - Smooth(MathF.Sin(progress * MathF.PI) * 1.4f)));

        static float Smooth(float x)
        {
            x = Math.Clamp(x, 0, 1);
            return x * x * (3 - 2 * x);
        }
    }

    bool IsOverCard(Vector2 pointer) =>
        rectTransform.ScreenToLocal(pointer) is { } at && MathF.Abs(at.X) < HalfCardSize.X
        && MathF.Abs(at.Y) < HalfCardSize.Y;
}
