using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Creation;

/// <summary>Tells when the pointer goes down on a place and when it comes up again, for what counts how long it is held.</summary>
sealed class PressArea : Component, IPointerTarget
{
    public Action? OnDown { get; set; }

    public Action? OnUp { get; set; }

    void IPointerTarget.Pressed(in PointerEvent pointer) => OnDown?.Invoke();

    void IPointerTarget.Released(in PointerEvent pointer) => OnUp?.Invoke();
}
