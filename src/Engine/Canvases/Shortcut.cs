using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Presses the button of its object when a key goes down: Enter for the way on, Escape for the way out. A press that comes just before
/// the group of the button answers, because a popup is still on its way in, counts as soon as it does.
/// </summary>
public sealed class Shortcut : Component
{
    /// <summary>In seconds. Who strikes a key twice has not yet seen what the second one would press.</summary>
    const float Patience = 0.15f;

    float waiting;

    public Key Key { get; set; }

    protected internal override void Update()
    {
        if (Get<Button>() is not { Interactable: true } button || !FocusScope.Allows(Object))
            waiting = 0;
        else if (!button.CanInteract)
            waiting = WasStruck(World.Input) ? Patience : waiting - World.Clock.RealDelta;
        else if (Take(World.Input) || waiting > 0)
        {
            waiting = 0;
            button.Click();
        }
    }

    protected override void OnDisable() => waiting = 0;

    bool WasStruck(Input input) => input.WasStruck(Key) || (Key == Key.Enter && input.WasStruck(Key.KeypadEnter));

    bool Take(Input input) => input.Take(Key) || (Key == Key.Enter && input.Take(Key.KeypadEnter));
}
