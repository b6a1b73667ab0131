using Korvu.Engine.Inputs;

namespace Korvu.Utilities;

/// <summary>Raises an event when its object is clicked. Currently unused: the game uses <c>Button</c>.</summary>
public sealed class ClickListener : Component, IPointerTarget
{
    public event Action? OnClicked;

    void IPointerTarget.OnPointerClick(in PointerEvent pointer) => OnClicked?.Invoke();
}
