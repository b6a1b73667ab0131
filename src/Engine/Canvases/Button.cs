/*
 * Raises OnClick for pointer clicks and for direct calls of Click, and then reports the click to
 * the pointer router.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

public sealed class Button : Selectable
{
    public event Action? OnClick;

    public event Action? OnDisabledClick;

    /// <summary>For buttons whose second click undoes the first.</summary>
    public bool DoubleClickCountsOnce { get; set; }

    public void Click()
    {
        if (!AcceptsInput)
            return;
        // Read before the handlers run, so the same router gets the report even if a handler
        // changes World.Pointer.
        var pointerRouter = World.Pointer;
        OnClick?.Invoke();
        pointerRouter.RaiseWidgetClicked(this);
    }

    public override void OnPointerClick(in PointerEvent pointer)
    {
        if (DoubleClickCountsOnce && World.Pointer.IsDoubleClick)
            return;
        if (IsInteractable)
            Click();
        else if (CanvasGroup.AllowsInteraction(Object))
            OnDisabledClick?.Invoke();
    }
}
