using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>A switch that changes with each click. A double click counts once.</summary>
public sealed class Toggle : Selectable
{
    bool isOn;

    /// <summary>An object that is visible while the switch is on.</summary>
    public SceneObject? CheckMark { get; set; }

    public event Action<bool>? OnChanged;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            SetValueWithoutEvent(value);
            OnChanged?.Invoke(value);
        }
    }

    public void SetValueWithoutEvent(bool value)
    {
        isOn = value;
        CheckMark?.SetActive(value);
    }

    public override void OnPointerClick(in PointerEvent pointer)
    {
        if (!AcceptsInput || World.Pointer.IsDoubleClick)
            return;
        IsOn = !isOn;
        World.Pointer.RaiseWidgetActivated(this);
    }

    protected override void OnEnable() => SetValueWithoutEvent(isOn);
}
