/*
 * Draws a vertical scroll bar for a ScrollView and lets the pointer drag it. LateUpdate turns the
 * view's scroll state into thumbRange, and ScrollTo does the reverse for presses and drags, so the
 * thumb itself moves only at the next LateUpdate. Positions on the bar run from 0 at the bottom to
 * 1 at the top.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.UI.Widgets;

sealed class ScrollBar : Component, IPointerTarget, IDragTarget
{
    public const float ReservedWidth = 34;

    const float MinThumbFraction = 0.12f;

    (float Bottom, float Top) thumbRange;
    /// <summary>
    /// Distance from the thumb's bottom to the pointer, as a fraction of the bar, fixed at the
    /// press for the whole drag.
    /// </summary>
    float grabOffset;

    public ScrollView View { get; set; } = null!;

    public RectTransform Thumb { get; set; } = null!;

    public void OnPointerPress(in PointerEvent pointer)
    {
        if (GetPositionOnBar(pointer) is not { } position)
            return;
        var isOnThumb = position >= thumbRange.Bottom && position <= thumbRange.Top;
        // A press beside the thumb brings the thumb's centre to the pointer; a press on it does
        // not make it jump.
        grabOffset = isOnThumb ? position - thumbRange.Bottom : (thumbRange.Top - thumbRange.Bottom) / 2;
        ScrollTo(pointer);
    }

    public void OnDragBegin(in PointerEvent pointer) => ScrollTo(pointer);

    public void OnDrag(in PointerEvent pointer) => ScrollTo(pointer);

    public void OnDragEnd(in PointerEvent pointer) { }

    protected override void LateUpdate()
    {
        var contentHeight = View.Content!.Size.Y;
        // Empty content counts as fully visible, which also avoids dividing by zero.
        var visibleRatio = contentHeight > 0 ? RectTransform.Of(View.Content.Object.Parent!).Size.Y / contentHeight : 1;
        var canScroll = visibleRatio < 0.999f;
        Get<Image>()!.Color = Color.White.WithAlpha(canScroll ? 1 : 0);
        Thumb.Object.SetActive(canScroll);
        var thumbLength = Math.Clamp(visibleRatio, MinThumbFraction, 1);
        // A ScrolledFraction of 1 puts the thumb at the bottom. With a quarter visible, 0 gives
        // the range 0.75 to 1, and 1 gives 0 to 0.25.
        var thumbBottom = (1 - thumbLength) * (1 - Math.Clamp(View.ScrolledFraction.Y, 0, 1));
        if (thumbRange == (thumbBottom, thumbBottom + thumbLength))
            return;
        thumbRange = (thumbBottom, thumbBottom + thumbLength);
        Thumb.SetAnchorsAndMargins(new(0, thumbRange.Bottom), new(1, thumbRange.Top),
            left: 5, bottom: 5, right: 5, top: 5);
    }

    void ScrollTo(in PointerEvent pointer)
    {
        var thumbLength = thumbRange.Top - thumbRange.Bottom;
        // A thumb of length 1 has no room to move and would cause a division by zero. With length
        // 0.25, offset 0.125 and position 0.5, the result is 1 - 0.375 / 0.75 = 0.5.
        if (thumbLength < 1 && GetPositionOnBar(pointer) is { } position)
            View.ScrolledFraction = new(0, 1 - Math.Clamp((position - grabOffset) / (1 - thumbLength), 0, 1));
    }

    /// <summary>
    /// Can lie outside 0 to 1 when a drag leaves the bar, so ScrollTo clamps. Null if the screen
    /// point has no local counterpart.
    /// </summary>
    float? GetPositionOnBar(in PointerEvent pointer) =>
        this.Area.ScreenToLocal(pointer.Position) is { } point
        ? (point.Y - this.Area.Rect.Min.Y) / this.Area.Rect.Height : null;
}
