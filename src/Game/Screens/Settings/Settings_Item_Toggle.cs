namespace Korvu.Game.Screens.Settings;

/// <summary>A slider that is a switch: on or off.</summary>
public sealed class Settings_Item_Toggle : Component
{
    public Slider uiSlider { get; set; } = null!;

    public void ToggleButton() => uiSlider.Value = 1 - uiSlider.Value;

    /// <summary>Shows a state without telling anyone.</summary>
    public void Show(bool isOn) => uiSlider.SetSilently(isOn ? 1 : 0);
}
