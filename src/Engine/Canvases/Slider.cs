/*
 * Keeps a number between Min and Max and shows it through the anchors of the filled part and the
 * handle. Presses and drags become a value in SetValueFromPointer and go through the Value setter,
 * which raises OnChanged, while changes of the limits go straight to SetValueWithoutEvent.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

public sealed class Slider : Selectable, IDragTarget
{
    float min, max = 1, value;

    public RectTransform? FilledPart { get; set; }

    public RectTransform? Handle { get; set; }

    public event Action<float>? OnChanged;

    public bool UsesWholeNumbers { get; set; }

    public float Min
    {
        get => min;
        set
        {
            min = value;
            SetValueWithoutEvent(this.value);
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            SetValueWithoutEvent(this.value);
        }
    }

    public float Value
    {
        get => value;
        set
        {
            var previousValue = this.value;
            SetValueWithoutEvent(value);
            // Compares the value after rounding and clamping, so dragging on beyond an end raises
            // no further events.
            if (this.value != previousValue)
                OnChanged?.Invoke(this.value);
        }
    }

    public void SetValueWithoutEvent(float newValue)
    {
        // The inner Max keeps Math.Clamp from throwing while Min is above Max, for example when
        // Min is set first. MathF.Round takes halves to the even number: 2.5 becomes 2.
        value = Math.Clamp(UsesWholeNumbers ? MathF.Round(newValue) : newValue, min, Math.Max(min, max));
        var fraction = max > min ? (value - min) / (max - min) : 0;
        if (FilledPart.IsAlive())
            (FilledPart.AnchorMin, FilledPart.AnchorMax) =
                (new Vector2(0, FilledPart.AnchorMin.Y), new Vector2(fraction, FilledPart.AnchorMax.Y));
        if (Handle.IsAlive())
            (Handle.AnchorMin, Handle.AnchorMax) =
                (new Vector2(fraction, Handle.AnchorMin.Y), new Vector2(fraction, Handle.AnchorMax.Y));
    }

    public override void OnPointerPress(in PointerEvent pointer)
    {
        base.OnPointerPress(pointer);
        SetValueFromPointer(pointer);
    }

    public void OnDragBegin(in PointerEvent pointer) => SetValueFromPointer(pointer);

    public void OnDrag(in PointerEvent pointer) => SetValueFromPointer(pointer);

    public void OnDragEnd(in PointerEvent pointer) { }

    /// <summary>
    /// Assigning FilledPart or Handle does not move them, so they are placed here.
    /// </summary>
    protected override void OnEnable() => SetValueWithoutEvent(value);

    void SetValueFromPointer(in PointerEvent pointer)
    {
        // With a left edge of -50 and a width of 100, a local X of 25 selects 75% of the range.
        // Points outside the rectangle are clamped by Value.
        if (AcceptsInput && Get<RectTransform>() is { Rect: { Width: > 0 } rect } area
            && area.ScreenToLocal(pointer.Position) is { } localPoint)
            Value = min + (localPoint.X - rect.Min.X) / rect.Width * (max - min);
    }
}
