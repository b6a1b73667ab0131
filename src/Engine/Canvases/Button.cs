using Korvu.Engine.Inputs;

namespace Korvu.Engine.Canvases;

/// <summary>Answers a click.</summary>
public sealed class Button : Selectable
{
    /// <summary>In seconds. Who clicks twice has not yet seen what the second click would press.</summary>
    const double Surprise = 0.3;

    double shownAt;

    /// <summary>Raised in the order of subscription; listeners may come and go meanwhile.</summary>
    public event Action? OnClick;

    /// <summary>Clicks as the player would: nothing happens while the button does not answer.</summary>
    public void Click()
    {
        if (CanInteract)
            OnClick?.Invoke();
    }

    public override void Clicked(in PointerEvent pointer)
    {
        if (World.Clock.RealNow - shownAt > Surprise)
            Click();
    }

    protected override void OnEnable() => shownAt = World.Clock.RealNow;
}
