using Korvu.Engine.Inputs;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Shows which part of a scrolled content is visible, and lets the player drag it. Hidden if everything is visible.
/// </summary>
sealed class ScrollBar : Component, IPointerTarget, IDragTarget
{
    /// <summary>The width that the content must leave free for the bar.</summary>
    public const float Width = 34;

    const float ShortestThumb = 0.12f;

    (float From, float To) shown;
    float grabOffset;

    public ScrollView View { get; set; } = null!;

    public RectTransform Thumb { get; set; } = null!;

    public void OnPointerPress(in PointerEvent pointer)
    {
        if (PositionOnBar(pointer) is not { } place)
            return;
        // A press beside the thumb moves the centre of the thumb to the pointer.
        grabOffset = place >= shown.From && place <= shown.To ? place - shown.From : (shown.To - shown.From) / 2;
        ScrollTo(pointer);
    }

    public void OnDragBegin(in PointerEvent pointer) => ScrollTo(pointer);

    public void OnDrag(in PointerEvent pointer) => ScrollTo(pointer);

    public void OnDragEnd(in PointerEvent pointer) { }

    protected override void LateUpdate()
    {
        var whole = View.Content!.Size.Y;
        var part = whole > 0 ? RectTransform.Of(View.Content.Object.Parent!).Size.Y / whole : 1;
        Get<Image>()!.Color = Color.White.WithAlpha(part < 0.999f ? 1 : 0);
        Thumb.Object.SetActive(part < 0.999f);
        var length = Math.Clamp(part, ShortestThumb, 1);
        var from = (1 - length) * (1 - Math.Clamp(View.NormalizedPosition.Y, 0, 1));
        if (shown == (from, from + length))
            return;
        shown = (from, from + length);
        Thumb.Between(new(0, from), new(1, from + length), 5, 5, 5, 5);
    }

    void ScrollTo(in PointerEvent pointer)
    {
        var free = 1 - (shown.To - shown.From);
        if (free > 0 && PositionOnBar(pointer) is { } place)
            View.NormalizedPosition = new(0, 1 - Math.Clamp((place - grabOffset) / free, 0, 1));
    }

    /// <summary>The position of the pointer on the bar, from 0 at the bottom to 1 at the top.</summary>
    float? PositionOnBar(in PointerEvent pointer) =>
        this.Area.FromScreen(pointer.Position) is { } point
        ? (point.Y - this.Area.Rect.Min.Y) / this.Area.Rect.Height : null;
}
