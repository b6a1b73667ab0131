using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>A widget that can be normal, under the pointer, pressed or disabled.</summary>
public abstract class Selectable : Component, IPointerTarget
{
    bool interactable = true;
    bool isHovered, isPressed;
    SelectableState shownState = (SelectableState)(-1);

    /// <summary>Raised when the state changes, so that the widget can show it.</summary>
    public event Action<SelectableState>? StateChanged;

    public bool IsInteractable
    {
        get => interactable;
        set
        {
            interactable = value;
            ShowState();
        }
    }

    /// <summary>Whether this widget is the selected one of several, such as the current tab.</summary>
    public bool IsSelected { get; set; }

    /// <summary>Whether the widget reacts to input: it and all groups around it must be enabled.</summary>
    public bool AcceptsInput => interactable && IsActiveAndEnabled && CanvasGroup.AllowsInteraction(Object);

    public SelectableState State => !AcceptsInput ? SelectableState.Disabled
        : isPressed ? SelectableState.Pressed
        : isHovered ? SelectableState.Hovered
        : SelectableState.Normal;

    public virtual void OnPointerPress(in PointerEvent pointer)
    {
        isPressed = AcceptsInput;
        ShowState();
    }

    public virtual void OnPointerRelease(in PointerEvent pointer)
    {
        isPressed = false;
        ShowState();
    }

    public virtual void OnPointerClick(in PointerEvent pointer) { }

    void IPointerTarget.OnPointerEnter(in PointerEvent pointer)
    {
        isHovered = true;
        ShowState();
    }

    void IPointerTarget.OnPointerLeave(in PointerEvent pointer)
    {
        isHovered = false;
        ShowState();
    }

    protected override void OnDisable() => (isHovered, isPressed) = (false, false);

    // Checked in every frame, because there is no event when a group around the widget is disabled.
    protected internal override void Update() => ShowState();

    void ShowState()
    {
        if (shownState == State)
            return;
        shownState = State;
        StateChanged?.Invoke(shownState);
    }
}
