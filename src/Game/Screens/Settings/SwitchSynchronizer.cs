namespace Korvu.Game.Screens.Settings;

/// <summary>Keeps a switch on while a picture is visible, and off otherwise.</summary>
sealed class SwitchSynchronizer : Component
{
    public SceneObject PictureWhenOn { get; set; } = null!;

    public Settings_Item_Toggle Toggle { get; set; } = null!;

    protected override void LateUpdate() => Toggle.Show(PictureWhenOn.IsActiveSelf);
}
