using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>A widget that reacts to clicks.</summary>
public sealed class Button : Selectable
{
    /// <summary>Raised by a click. Listeners can be added and removed during the event.</summary>
    public event Action? OnClick;

    /// <summary>Raised when a disabled button is clicked.</summary>
    public event Action? OnDisabledClick;

    /// <summary>
    /// Whether each click reverses the previous one. A double click on such a button counts as one click, because two
    /// would have no effect.
    /// </summary>
    public bool IsToggle { get; set; }

    /// <summary>Clicks the button, unless it is disabled.</summary>
    public void Click()
    {
        if (!AcceptsInput)
            return;
        var pointer = World.Pointer;
        OnClick?.Invoke();
        pointer.RaiseWidgetActivated(this);
    }

    public override void OnPointerClick(in PointerEvent pointer)
    {
        if (IsToggle && World.Pointer.IsDoubleClick)
            return;
        if (IsInteractable)
            Click();
        else if (CanvasGroup.AllowsInteraction(Object))
            OnDisabledClick?.Invoke();
    }
}
