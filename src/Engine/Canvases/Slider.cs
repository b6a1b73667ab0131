using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>Selects a number with a handle that moves from left to right.</summary>
public sealed class Slider : Selectable, IDragTarget
{
    float min, max = 1, value;

    /// <summary>The coloured part, from the left end to the handle.</summary>
    public RectTransform? FilledPart { get; set; }

    public RectTransform? Handle { get; set; }

    /// <summary>Raised when the player or the code sets <see cref="Value"/> to another number.</summary>
    public event Action<float>? OnChanged;

    public bool WholeNumbers { get; set; }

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
            var previous = this.value;
            SetValueWithoutEvent(value);
            if (this.value != previous)
                OnChanged?.Invoke(this.value);
        }
    }

    public void SetValueWithoutEvent(float newValue)
    {
        value = Math.Clamp(WholeNumbers ? MathF.Round(newValue) : newValue, min, Math.Max(min, max));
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
        SetFromPointer(pointer);
    }

    public void OnDragBegin(in PointerEvent pointer) => SetFromPointer(pointer);

    public void OnDrag(in PointerEvent pointer) => SetFromPointer(pointer);

    public void OnDragEnd(in PointerEvent pointer) { }

    protected override void OnEnable() => SetValueWithoutEvent(value);

    void SetFromPointer(in PointerEvent pointer)
    {
        if (AcceptsInput && Get<RectTransform>() is { Rect: { Width: > 0 } rect } area
            && area.ScreenToLocal(pointer.Position) is { } point)
            Value = min + (point.X - rect.Min.X) / rect.Width * (max - min);
    }
}
