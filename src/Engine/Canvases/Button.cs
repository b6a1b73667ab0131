using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>Answers a click.</summary>
public sealed class Button : Selectable
{
    /// <summary>Raised in the order of subscription; listeners may come and go meanwhile.</summary>
    public event Action? OnClick;

    /// <summary>Raised when the player presses it although it is switched off.</summary>
    public event Action? OnRefused;

    /// <summary>
    /// Whether a click undoes the one before. A double click then counts as one, or it would change nothing.
    /// </summary>
    public bool IsSwitch { get; set; }

    /// <summary>Clicks as the player would: nothing happens while the button does not answer.</summary>
    public void Click()
    {
        if (!CanInteract)
            return;
        // What it does may take it away.
        var pointer = World.Pointer;
        OnClick?.Invoke();
        pointer.TellAnswered(this);
    }

    public override void Clicked(in PointerEvent pointer)
    {
        if (IsSwitch && World.Pointer.IsRepeat)
            return;
        if (Interactable)
            Click();
        else if (CanvasGroup.Allows(Object))
            OnRefused?.Invoke();
    }
}
