using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>At the next press, closes the drop-down menu that shows the server's address.</summary>
public sealed class UI_MainMenu_Dropdown : Component
{
    const float ClosingDelaySeconds = 0.1f;

    internal PNL_MainMenu manager = null!;

    protected override void LateUpdate()
    {
        if (World.Input is { TouchCount: > 0 } input && input.GetTouch(0).Phase == TouchPhase.Began)
            StartRoutine(Close());
    }

    IEnumerator Close()
    {
        yield return Wait.Seconds(ClosingDelaySeconds);
        manager.UI_DisableDropDown();
    }
}
