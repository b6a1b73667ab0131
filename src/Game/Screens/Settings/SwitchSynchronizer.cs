namespace Korvu.Game.Screens.Settings;

/// <summary>Moves the switch below an instrument when the picture of the instrument changes.</summary>
sealed class SwitchSynchronizer : Component
{
    /// <summary>The picture that is visible while the setting is on.</summary>
    public SceneObject OnPicture { get; set; } = null!;

    public Settings_Item_Toggle Toggle { get; set; } = null!;

    protected override void LateUpdate() => Toggle.Show(OnPicture.IsActiveSelf);
}
