namespace Korvu.Game.Screens.Settings;

/// <summary>Lets the switch of an instrument say the same as its picture.</summary>
sealed class Awake : Component
{
    public SceneObject On { get; set; } = null!;

    public Settings_Item_Toggle Toggle { get; set; } = null!;

    protected override void LateUpdate() => Toggle.Show(On.IsActiveSelf);
}
