using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Lets a key press the button of its object, for example Enter to continue or Escape to close. If the key is pressed
/// shortly before the button becomes active, because a popup is still opening, it counts as soon as the button is
/// active.
/// </summary>
public sealed class Shortcut : Component
{
    /// <summary>
    /// How long a key press can wait for the button, in seconds. After a longer time it was meant for something else.
    /// </summary>
    const float Patience = 0.15f;

    /// <summary>
    /// Long frames count as shorter, because a key press during a long frame is only noticed afterwards.
    /// </summary>
    const float LongestFrame = 0.1f;

    float waiting, seen;

    public Key Key { get; set; }

    /// <summary>
    /// How long the button must be visible before the key works, in seconds. A player who presses the key repeatedly to
    /// skip screens should not start something new by accident.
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
