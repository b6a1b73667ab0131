using Korvu.Engine.Canvases;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>A paw that shows what to do: it presses, or it drags a card onto the table, again and again.</summary>
public sealed class SSArrowOverlay : SSOverlay
{
    const float Rhythm = 1.6f, PressDepth = 26, DragLength = 380;

    public float rotationOffset;

    /// <summary>It ends where the overlay is.</summary>
    public RectTransform arrowSprite = null!;

    bool drags;

    /// <summary>From the marker to the middle of what it marks.</summary>
    Vector2 offset;
    float time;

    public static Template Template { get; } = new("Arrow", root => root.Add<SSArrowOverlay>(overlay =>
    {
        var paw = root.AddPainting(new PointingPaw());
        paw.RaycastTarget = false;
        overlay.arrowSprite = paw.Area;
        paw.Area.At(new(0.5f), default, PointingPaw.Size, new(0.5f, 0));
    }));

    public override void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        (drags, time) = (_source == ContinueSourceEnum.CardPlayed, 0);
        base.Init(_source, _inverseFades);
    }

    public override void ReplicateRect(Rect _rect) => offset = _rect.Center;

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation) => offset * Scale;

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        offset = Vector2.Zero;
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
        time = (time + Time.Delta) % Rhythm;
        var part = time / Rhythm;
        // Down, a moment of rest, and back.
        arrowSprite.AnchoredPosition = drags
            ? new(0, -DragLength * Smooth(part * 1.5f))
            : new(0, PressDepth * (1 - Smooth(MathF.Sin(part * MathF.PI) * 1.4f)));

        static float Smooth(float x) => Math.Clamp(x, 0, 1) is var t ? t * t * (3 - 2 * t) : 0;
    }
}
