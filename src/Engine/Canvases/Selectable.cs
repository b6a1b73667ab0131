/*
 * Turns pointer events and the ability to accept input into one SelectableState, and raises
 * StateChanged when it differs from the last one reported. Pointer handlers and the IsInteractable
 * setter check at once, and Update checks each frame for changes that come from elsewhere.
 * IsSelected does not affect the state.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>A widget that reacts to the pointer.</summary>
public abstract class Selectable : Component, IPointerTarget
{
    bool interactable = true;
    bool isHovered, isPressed;
    /// <summary>
    /// This matches no defined state, so the first check raises StateChanged even for Normal.
    /// </summary>
    SelectableState lastState = (SelectableState)(-1);

    public event Action<SelectableState>? StateChanged;

    public bool IsInteractable
    {
        get => interactable;
        set
        {
            interactable = value;
            RaiseIfStateChanged();
        }
    }

    /// <summary>Whether this widget is the selected one of several, such as the current tab.</summary>
    public bool IsSelected { get; set; }

    public bool AcceptsInput => interactable && IsActiveAndEnabled && CanvasGroup.AllowsInteraction(Object);

    public SelectableState State => !AcceptsInput ? SelectableState.Disabled
        : isPressed ? SelectableState.Pressed
        : isHovered ? SelectableState.Hovered
        : SelectableState.Normal;

    public virtual void OnPointerPress(in PointerEvent pointer)
    {
        // A press that arrives while input is refused is not remembered, so the widget does not
        // look pressed once it is enabled.
        isPressed = AcceptsInput;
        RaiseIfStateChanged();
    }

    public virtual void OnPointerRelease(in PointerEvent pointer)
    {
        isPressed = false;
        RaiseIfStateChanged();
    }

    public virtual void OnPointerClick(in PointerEvent pointer) { }

    void IPointerTarget.OnPointerEnter(in PointerEvent pointer)
    {
        isHovered = true;
        RaiseIfStateChanged();
    }

    void IPointerTarget.OnPointerLeave(in PointerEvent pointer)
    {
        isHovered = false;
        RaiseIfStateChanged();
    }

    protected override void OnDisable() => (isHovered, isPressed) = (false, false);

    // There is no event when a group around the widget is disabled.
    protected internal override void Update() => RaiseIfStateChanged();

    void RaiseIfStateChanged()
    {
        if (lastState == State)
            return;
        // Stored before the event, so that a handler that changes the state again does not get
        // this one twice.
        lastState = State;
        StateChanged?.Invoke(lastState);
    }
}
