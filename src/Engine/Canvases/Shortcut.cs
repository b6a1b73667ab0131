using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>Presses the button of its object when a key goes down: Enter for the way on, Escape for the way out.</summary>
public sealed class Shortcut : Component
{
    public Key Key { get; set; }

    protected internal override void Update()
    {
        if (Get<Button>() is { CanInteract: true } button && FocusScope.Allows(Object)
            && (World.Input.Take(Key) || (Key == Key.Enter && World.Input.Take(Key.KeypadEnter))))
            button.Click();
    }
}
