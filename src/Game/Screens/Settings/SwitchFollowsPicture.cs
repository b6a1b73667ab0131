namespace Korvu.Game.Screens.Settings;

/// <summary>Keeps the switch below an instrument on while the picture shows it awake. A switch without pictures is moved by <see cref="Settings_Item_Toggle.Show"/>.</summary>
sealed class SwitchFollowsPicture : Component
{
    /// <summary>The picture of the instrument while it plays.</summary>
    public SceneObject On { get; set; } = null!;

    public Settings_Item_Toggle Toggle { get; set; } = null!;

    protected override void LateUpdate() => Toggle.Show(On.IsActiveSelf);
}
