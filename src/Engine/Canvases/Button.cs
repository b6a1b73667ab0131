using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

public sealed class Button : Selectable
{
    public event Action? OnClick;

    public event Action? OnDisabledClick;

    /// <summary>Whether a second click undoes the first. If so, a double click counts as a single click.</summary>
    public bool IgnoresDoubleClicks { get; set; }

    /// <summary>Does nothing if the button or any group around it is disabled.</summary>
    public void Click()
    {
        if (!AcceptsInput)
            return;
        var pointerRouter = World.Pointer;
        OnClick?.Invoke();
        pointerRouter.RaiseWidgetClicked(this);
    }

    public override void OnPointerClick(in PointerEvent pointer)
    {
        if (IgnoresDoubleClicks && World.Pointer.IsDoubleClick)
            return;
        if (IsInteractable)
            Click();
        else if (CanvasGroup.AllowsInteraction(Object))
            OnDisabledClick?.Invoke();
    }
}
