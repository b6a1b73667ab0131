namespace Korvu.Game.Screens.Settings;

/// <summary>
/// Each setting has a picture and a switch below it. This component moves the switch when the picture changes.
/// </summary>
sealed class SwitchSynchronizer : Component
{
    /// <summary>The picture that is visible while the setting is on.</summary>
    public SceneObject OnPicture { get; set; } = null!;

    public Settings_Item_Toggle Toggle { get; set; } = null!;

    protected override void LateUpdate() => Toggle.Show(OnPicture.IsActiveSelf);
}
