using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>A paw that shows what to do: it presses, or it drags a card onto the table, again and again.</summary>
public sealed class SSArrowOverlay : SSOverlay
{
    /// <summary>A card is dragged to the edge of the table, where the paw covers no fighter.</summary>
    const float PressRhythm = 1.6f, PressDepth = 26, DragRhythm = 2.6f, DragLength = 300, BelowName = 48;

    /// <summary>What it points at is worth a look.</summary>
    const float Size = 0.72f;

    /// <summary>From its marker to the edges of a card that the pointer has made large.</summary>
    static readonly Vector2 CardReach = new(170, 300);

    /// <summary>It touches the near side of a thing, where it hides no words.</summary>
    const float Reach = 0.3f;

    public float rotationOffset;

    /// <summary>It ends where the overlay is.</summary>
    public RectTransform arrowSprite = null!;

    bool drags;

    /// <summary>What it points at, around its marker.</summary>
    Rect subject;
    float time;

    public static Template Template { get; } = new("Arrow", root => root.Add<SSArrowOverlay>(overlay =>
    {
        var paw = root.AddPainting(new PointingPaw());
        paw.RaycastTarget = false;
        overlay.arrowSprite = paw.Area;
        paw.Area.At(new(0.5f), default, PointingPaw.Size, new(0.5f, 0));
        paw.Object.LocalScale = new(Size);
    }));

    public override void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        (drags, time) = (_source == ContinueSourceEnum.CardPlayed, 0);
        base.Init(_source, _inverseFades);
    }

    public override void ReplicateRect(Rect _rect) => subject = _rect;

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation) => Scale * (subject.Center + subject.Size * Reach * _orientation switch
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
        subject = default;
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
        var part = time / (drags ? DragRhythm : PressRhythm) % 1;
        // Whoever goes to the card wants to read it first.
        arrowSprite.Object.Get<Painting>()!.Color = Color.White.WithAlpha(!drags ? 1 : IsOverCard(World.Input.PointerPosition) ? 0 : 1 - Smooth((part - 0.8f) * 8));
        // It waits below the name of a card before it pulls; a key it presses down, rests a moment, and lets it come back.
        arrowSprite.AnchoredPosition = drags
            ? new(0, BelowName - DragLength * Smooth((part - 0.5f) * 4))
            : new(0, PressDepth * (1 - Smooth(MathF.Sin(part * MathF.PI) * 1.4f)));

        static float Smooth(float x)
        {
            x = Math.Clamp(x, 0, 1);
            return x * x * (3 - 2 * x);
        }
    }

    bool IsOverCard(Vector2 pointer) => rectTransform.FromScreen(pointer) is { } at && MathF.Abs(at.X) < CardReach.X && MathF.Abs(at.Y) < CardReach.Y;
}
