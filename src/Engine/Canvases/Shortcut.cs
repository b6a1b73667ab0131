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
    /// How much a single frame can add to <see cref="visibleSeconds"/>. Otherwise a long frame could end the
    /// <see cref="Delay"/> before the player has seen the button.
    /// </summary>
    const float MaxFrameSeconds = 0.1f;

    float remainingWait, visibleSeconds;

    public Key Key { get; set; }

    /// <summary>
    /// How long the button must be visible before the key works, in seconds. Players who press the key repeatedly to
    /// skip screens then do not press this button by accident.
    /// </summary>
    public float Delay { get; set; }

    protected internal override void Update()
    {
        visibleSeconds += MathF.Min(World.Clock.RealDelta, MaxFrameSeconds);
        if (visibleSeconds < Delay || Get<Button>() is not { IsInteractable: true } button
            || !FocusScope.AllowsKeyboard(Object)
            || World.Pointer.Focused is TextField { CapturesKeys: true })
            remainingWait = 0;
        else if (!button.AcceptsInput)
            remainingWait = WasPressed(World.Input) ? MaxWait : remainingWait - World.Clock.RealDelta;
        else if (ConsumePress(World.Input) || remainingWait > 0)
        {
            remainingWait = 0;
            button.Click();
        }
    }

    protected override void OnDisable() => (remainingWait, visibleSeconds) = (0, 0);

    bool WasPressed(Input input) => input.WasPressed(Key) || (Key == Key.Enter && input.WasPressed(Key.KeypadEnter));

    bool ConsumePress(Input input) =>
        input.ConsumePress(Key) || (Key == Key.Enter && input.ConsumePress(Key.KeypadEnter));
}
