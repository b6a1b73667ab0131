namespace Korvu.Game.Screens.Settings;

/// <summary>
/// Makes the switch of a setting match the picture above it, which shows whether the setting is on.
/// </summary>
sealed class SwitchSynchronizer : Component
{
    /// <summary>The picture that is visible while the setting is on.</summary>
    public SceneObject OnPicture { get; set; } = null!;

    public Settings_Item_Toggle Toggle { get; set; } = null!;

    protected override void LateUpdate() => Toggle.Show(OnPicture.IsActiveSelf);
}
