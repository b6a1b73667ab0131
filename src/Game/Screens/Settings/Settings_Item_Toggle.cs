namespace Korvu.Game.Screens.Settings;

/// <summary>A slider with two positions, on and off.</summary>
public sealed class Settings_Item_Toggle : Component
{
    public Slider uiSlider { get; set; } = null!;

    public void ToggleButton() => uiSlider.Value = 1 - uiSlider.Value;

    public void Show(bool isOn) => uiSlider.SetValueWithoutEvent(isOn ? 1 : 0);
}
