using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Presses the button of its object when a key goes down: Enter for the way on, Escape for the way out. A press that
/// comes just before the group of the button answers, because a popup is still on its way in, counts as soon as it
/// does.
/// </summary>
public sealed class Shortcut : Component
{
    /// <summary>In seconds. Who strikes a key twice has not yet seen what the second one would press.</summary>
    const float Patience = 0.15f;

    /// <summary>A long frame counts for less: what was struck within it is only noticed late.</summary>
    const float LongestFrame = 0.1f;

    float waiting, seen;

    public Key Key { get; set; }

    /// <summary>
    /// For how many seconds the button has to be seen first. Who still strikes the key to get through the screens
    /// before means none that begins something new.
    /// </summary>
    public float Reserve { get; set; }

    protected internal override void Update()
    {
        seen += MathF.Min(World.Clock.RealDelta, LongestFrame);
        if (seen < Reserve || Get<Button>() is not { Interactable: true } button || !FocusScope.Allows(Object)
            || World.Pointer.Focused is TextField { KeepsKeys: true })
            waiting = 0;
        else if (!button.CanInteract)
            waiting = WasStruck(World.Input) ? Patience : waiting - World.Clock.RealDelta;
        else if (Take(World.Input) || waiting > 0)
        {
            waiting = 0;
            button.Click();
        }
    }

    protected override void OnDisable() => (waiting, seen) = (0, 0);

    bool WasStruck(Input input) => input.WasStruck(Key) || (Key == Key.Enter && input.WasStruck(Key.KeypadEnter));

    bool Take(Input input) => input.Take(Key) || (Key == Key.Enter && input.Take(Key.KeypadEnter));
}
