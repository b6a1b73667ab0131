using Korvu.Engine.Inputs;

namespace Korvu.Utilities;

/// <summary>Idle: keys are <c>Button</c>s.</summary>
public sealed class ClickListener : Component, IPointerTarget
{
    public event Action? OnClicked;

    void IPointerTarget.Clicked(in PointerEvent pointer) => OnClicked?.Invoke();
}
