using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// A paw that demonstrates an action again and again: pressing a button, or dragging a card onto the table.
/// </summary>
public sealed class SSArrowOverlay : SSOverlay
{
    const float PawScale = 0.72f, PressSeconds = 1.6f, PressDistance = 26, DragSeconds = 2.6f, DragStartDistance = 48;

    /// <summary>With a longer drag, the paw would cover fighters.</summary>
    const float DragLength = 300;

    /// <summary>The card that the paw drags is enlarged while the pointer is over it.</summary>
    static readonly Rect EnlargedCardArea = new(x: -170, y: -300, width: 340, height: 600);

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
        // In the centre, the paw would cover the text of the object.
        Scale * targetArea.PointAt(_orientation switch
        {
            UIOverlayOrientation.Left => new(0.8f, 0.5f),
            UIOverlayOrientation.Right => new(0.2f, 0.5f),
            UIOverlayOrientation.Up => new(0.5f, 0.2f),
            UIOverlayOrientation.Down => new(0.5f, 0.8f),
            _ => new(0.5f),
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
        float pawY, opacity = 1;
        if (showsDrag)
        {
            var progress = elapsedSeconds / DragSeconds % 1;
            pawY = DragStartDistance - DragLength * SmoothStep((progress - 0.5f) * 4);
            var isPointerOverCard = rectTransform.ScreenToLocal(World.Input.PointerPosition) is { } point
                && EnlargedCardArea.Contains(point);
            // The player must be able to read the card.
            opacity = isPointerOverCard ? 0 : 1 - SmoothStep((progress - 0.8f) * 8);
        }
        else
        {
            var progress = elapsedSeconds / PressSeconds % 1;
            pawY = PressDistance * (1 - SmoothStep(MathF.Sin(progress * MathF.PI) * 1.4f));
        }
        arrowSprite.AnchoredPosition = new(0, pawY);
        arrowSprite.Object.Get<ArtworkImage>()!.Color = Color.White.WithAlpha(opacity);

        static float SmoothStep(float x)
        {
            x = Math.Clamp(x, 0, 1);
            return x * x * (3 - 2 * x);
        }
    }
}
