namespace Korvu.Game.Screens.Settings;

/// <summary>Keeps a setting's switch in the state that the picture above it shows.</summary>
sealed class SwitchSynchronizer : Component
{
    public SceneObject PictureWhenOn { get; set; } = null!;

    public Settings_Item_Toggle Toggle { get; set; } = null!;

    protected override void LateUpdate() => Toggle.Show(PictureWhenOn.IsActiveSelf);
}
