using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Engine.Canvases;

/// <summary>Lets a key click the button of the same object.</summary>
public sealed class Shortcut : Component
{
    /// <summary>
    /// A key press while a popup is still opening counts if the popup's button accepts input within this time.
    /// </summary>
    const float MaxEarlyPressSeconds = 0.15f;

    /// <summary>
    /// Limits how much a long frame counts, so that the key does not work before the player has seen the button.
    /// </summary>
    const float MaxVisibleSecondsPerFrame = 0.1f;

    float earlyPressSecondsLeft, visibleSeconds;

    public Key Key { get; set; }

    /// <summary>The seconds that the button must be visible before the key works.</summary>
    public float Delay { get; set; }

    protected internal override void Update()
    {
        visibleSeconds += MathF.Min(World.Clock.UnscaledDelta, MaxVisibleSecondsPerFrame);
        if (visibleSeconds < Delay || Get<Button>() is not { IsInteractable: true } button
            || !FocusScope.AllowsKeyboard(Object)
            || World.Pointer.Focused is TextField { BlocksButtonShortcuts: true })
            earlyPressSecondsLeft = 0;
        else if (!button.AcceptsInput)
            earlyPressSecondsLeft =
                WasPressed(World.Input) ? MaxEarlyPressSeconds : earlyPressSecondsLeft - World.Clock.UnscaledDelta;
        else if (ConsumePress(World.Input) || earlyPressSecondsLeft > 0)
        {
            earlyPressSecondsLeft = 0;
            button.Click();
        }
    }

    protected override void OnDisable() => (earlyPressSecondsLeft, visibleSeconds) = (0, 0);

    bool WasPressed(Input input) => input.WasPressed(Key) || (Key == Key.Enter && input.WasPressed(Key.KeypadEnter));

    bool ConsumePress(Input input) =>
        input.ConsumePress(Key) || (Key == Key.Enter && input.ConsumePress(Key.KeypadEnter));
}
