using Korvu.Engine.Inputs;

namespace Korvu.Utilities;

public sealed class ClickListener : Component, IPointerTarget
{
    public event Action? OnClicked;

    void IPointerTarget.Clicked(in PointerEvent pointer) => OnClicked?.Invoke();
}
