using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Creation;

/// <summary>
/// Reports when the pointer is pressed and released, so that the length of the press can be measured.
/// </summary>
sealed class PressArea : Component, IPointerTarget
{
    public Action? OnDown { get; set; }

    public Action? OnUp { get; set; }

    void IPointerTarget.OnPointerPress(in PointerEvent pointer) => OnDown?.Invoke();

    void IPointerTarget.OnPointerRelease(in PointerEvent pointer) => OnUp?.Invoke();
}
