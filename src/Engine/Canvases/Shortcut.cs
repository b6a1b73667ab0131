using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Lets a key press the button of its object, for example Enter to continue or Escape to close. A key that is pressed
/// shortly before the button becomes active also counts, because popups need some time to open.
/// </summary>
public sealed class Shortcut : Component
{
    /// <summary>How long a key press waits for the button to become active, in seconds.</summary>
    const float MaxWait = 0.15f;

    /// <summary>
    /// How much a single frame can add to the visible time, in seconds. Otherwise a key that was pressed at the start
    /// of a long frame would count as pressed after the delay.
    /// </summary>
    const float MaxFrameSeconds = 0.1f;

    float waitLeft, visibleSeconds;

    public Key Key { get; set; }

    /// <summary>
    /// How long the button must be visible before the key works, in seconds. This protects players who press the key
    /// repeatedly to skip screens.
    /// </summary>
    public float Delay { get; set; }

    protected internal override void Update()
    {
        visibleSeconds += MathF.Min(World.Clock.RealDelta, MaxFrameSeconds);
        if (visibleSeconds < Delay || Get<Button>() is not { Interactable: true } button
            || !FocusScope.AllowsKeyboard(Object)
            || World.Pointer.Focused is TextField { CapturesKeys: true })
            waitLeft = 0;
        else if (!button.CanInteract)
            waitLeft = WasPressed(World.Input) ? MaxWait : waitLeft - World.Clock.RealDelta;
        else if (ConsumePress(World.Input) || waitLeft > 0)
        {
            waitLeft = 0;
            button.Click();
        }
    }

    protected override void OnDisable() => (waitLeft, visibleSeconds) = (0, 0);

    bool WasPressed(Input input) => input.WasPressed(Key) || (Key == Key.Enter && input.WasPressed(Key.KeypadEnter));

    bool ConsumePress(Input input) =>
        input.ConsumePress(Key) || (Key == Key.Enter && input.ConsumePress(Key.KeypadEnter));
}
