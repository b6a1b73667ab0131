/*
 * Switches between on and off with each accepted click and shows or hides VisibleWhenOn to match.
 * Clicks go through IsOn, which raises OnChanged only for a real change.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

public sealed class Toggle : Selectable
{
    bool isOn;

    public SceneObject? VisibleWhenOn { get; set; }

    public event Action<bool>? OnChanged;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            SetIsOnWithoutEvent(value);
            OnChanged?.Invoke(value);
        }
    }

    public void SetIsOnWithoutEvent(bool value)
    {
        isOn = value;
        VisibleWhenOn?.SetActive(value);
    }

    public override void OnPointerClick(in PointerEvent pointer)
    {
        // Ignoring double clicks keeps a quick second click from undoing the first.
        if (!AcceptsInput || World.Pointer.IsDoubleClick)
            return;
        IsOn = !isOn;
        World.Pointer.RaiseWidgetClicked(this);
    }

    /// <summary>
    /// Assigning VisibleWhenOn does not update it, so its visibility is matched here.
    /// </summary>
    protected override void OnEnable() => SetIsOnWithoutEvent(isOn);
}
