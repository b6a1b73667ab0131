using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>A widget that shows whether it is at rest, under the pointer, pressed or switched off.</summary>
public abstract class Selectable : Component, IPointerTarget
{
    bool interactable = true;
    bool isOver, isPressed;
    SelectableState shown = (SelectableState)(-1);

    /// <summary>Shows the state when it changes: a tint, a sprite, a sound or a movement.</summary>
    public event Action<SelectableState>? StateChanged;

    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            ShowState();
        }
    }

    /// <summary>Whether it is the one among several that holds now, such as the open tab.</summary>
    public bool IsChosen { get; set; }

    /// <summary>Whether it answers now: switched on, and no group around it forbids it.</summary>
    public bool CanInteract => interactable && IsActiveAndEnabled && CanvasGroup.Allows(Object);

    public SelectableState State => !CanInteract ? SelectableState.Disabled
        : isPressed ? SelectableState.Pressed
        : isOver ? SelectableState.Hovered
        : SelectableState.Normal;

    public virtual void Pressed(in PointerEvent pointer)
    {
        isPressed = CanInteract;
        ShowState();
    }

    public virtual void Released(in PointerEvent pointer)
    {
        isPressed = false;
        ShowState();
    }

    public virtual void Clicked(in PointerEvent pointer) { }

    void IPointerTarget.PointerEntered(in PointerEvent pointer)
    {
        isOver = true;
        ShowState();
    }

    void IPointerTarget.PointerLeft(in PointerEvent pointer)
    {
        isOver = false;
        ShowState();
    }

    protected override void OnDisable() => (isOver, isPressed) = (false, false);

    // Groups above may switch it on and off without a word.
    protected internal override void Update() => ShowState();

    void ShowState()
    {
        if (shown == State)
            return;
        shown = State;
        StateChanged?.Invoke(shown);
    }
}
