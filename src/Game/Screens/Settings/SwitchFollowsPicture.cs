namespace Korvu.Game.Screens.Settings;

/// <summary>
/// Moves the switch below an instrument when its picture changes. Switches without a picture are moved by
/// <see cref="Settings_Item_Toggle.Show"/>.
/// </summary>
sealed class SwitchFollowsPicture : Component
{
    /// <summary>The picture that is visible while the setting is on.</summary>
    public SceneObject On { get; set; } = null!;

    public Settings_Item_Toggle Toggle { get; set; } = null!;

    protected override void LateUpdate() => Toggle.Show(On.IsActiveSelf);
}
