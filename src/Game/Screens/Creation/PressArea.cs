using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Creation;

/// <summary>Reports the start and the end of a press, unlike a button, which only reports a click.</summary>
sealed class PressArea : Component, IPointerTarget
{
    public Action? OnDown { get; set; }

    public Action? OnUp { get; set; }

    void IPointerTarget.OnPointerPress(in PointerEvent pointer) => OnDown?.Invoke();

    void IPointerTarget.OnPointerRelease(in PointerEvent pointer) => OnUp?.Invoke();
}
