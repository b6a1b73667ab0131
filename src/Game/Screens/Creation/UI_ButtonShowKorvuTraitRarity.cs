namespace Korvu.Game.Screens.Creation;

/// <summary>A small button that opens the popup with the rarities of traits.</summary>
public sealed class UI_ButtonShowKorvuTraitRarity : Component
{
    public PanelID infoPopupId { get; set; } = General_UIPanelIds.Traits;

    internal static Button AddTo(SceneObject parent)
    {
        var button = parent.AddIconButton("info", Tone.Blue);
        button.Object.Add<UI_ButtonShowKorvuTraitRarity>(info => button.OnClick += info.Button_OpenInfo);
        return button;
    }

    public void Button_OpenInfo() => Service.Get<UIPanelService>().GetPopup(infoPopupId).ShowPopup();
}
