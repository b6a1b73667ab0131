using Korvu.Engine.Inputs;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Shows which part of a list is visible. The player can drag the bar to scroll. It is hidden if the whole list fits.
/// </summary>
sealed class ScrollBar : Component, IPointerTarget, IDragTarget
{
    /// <summary>The width that the content must leave free for the bar.</summary>
    public const float Width = 34;

    const float MinThumbRatio = 0.12f;

    (float From, float To) thumbRange;
    float grabOffset;

    public ScrollView View { get; set; } = null!;

    public RectTransform Thumb { get; set; } = null!;

    public void OnPointerPress(in PointerEvent pointer)
    {
        if (GetPositionOnBar(pointer) is not { } position)
            return;
        // A press beside the thumb moves the centre of the thumb to the pointer.
        grabOffset = position >= thumbRange.From && position <= thumbRange.To ? position - thumbRange.From
            : (thumbRange.To - thumbRange.From) / 2;
        ScrollTo(pointer);
    }

    public void OnDragBegin(in PointerEvent pointer) => ScrollTo(pointer);

    public void OnDrag(in PointerEvent pointer) => ScrollTo(pointer);

    public void OnDragEnd(in PointerEvent pointer) { }

    protected override void LateUpdate()
    {
        var contentHeight = View.Content!.Size.Y;
        var visibleRatio = contentHeight > 0 ? RectTransform.Of(View.Content.Object.Parent!).Size.Y / contentHeight : 1;
        Get<Image>()!.Color = Color.White.WithAlpha(visibleRatio < 0.999f ? 1 : 0);
        Thumb.Object.SetActive(visibleRatio < 0.999f);
        var length = Math.Clamp(visibleRatio, MinThumbRatio, 1);
        var from = (1 - length) * (1 - Math.Clamp(View.NormalizedPosition.Y, 0, 1));
        if (thumbRange == (from, from + length))
            return;
        thumbRange = (from, from + length);
        Thumb.FillPart(new(0, from), new(1, from + length), 5, 5, 5, 5);
    }

    void ScrollTo(in PointerEvent pointer)
    {
        var freeLength = 1 - (thumbRange.To - thumbRange.From);
        if (freeLength > 0 && GetPositionOnBar(pointer) is { } position)
            View.NormalizedPosition = new(0, 1 - Math.Clamp((position - grabOffset) / freeLength, 0, 1));
    }

    /// <summary>The position of the pointer on the bar, from 0 at the bottom to 1 at the top.</summary>
    float? GetPositionOnBar(in PointerEvent pointer) =>
        this.Area.ScreenToLocal(pointer.Position) is { } point
        ? (point.Y - this.Area.Rect.Min.Y) / this.Area.Rect.Height : null;
}
