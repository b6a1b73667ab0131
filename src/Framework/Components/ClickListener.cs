/*
 * Turns pointer clicks into a plain event that carries no details of the pointer.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public sealed class ClickListener : Component, IPointerTarget
{
    public event Action? OnClicked;

    void IPointerTarget.OnPointerClick(in PointerEvent pointer) => OnClicked?.Invoke();
}
