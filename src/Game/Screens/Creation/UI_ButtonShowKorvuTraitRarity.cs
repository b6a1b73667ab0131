/*
 * Adds an info button whose click opens a popup, by default the one about traits.
 */
namespace Korvu.Game.Screens.Creation;

public sealed class UI_ButtonShowKorvuTraitRarity : Component
{
    public PanelID infoPopupId { get; set; } = General_UIPanelIds.Traits;

    internal static Button AddTo(SceneObject parent)
    {
        var button = parent.AddIconButton("info", Tone.Blue);
        button.Object.Add<UI_ButtonShowKorvuTraitRarity>(component => button.OnClick += component.Button_OpenInfo);
        return button;
    }

    /// <summary>
    /// Looks the popup up on each click, so a changed infoPopupId applies from the next click.
    /// </summary>
    public void Button_OpenInfo() => Service.Get<UIPanelService>().GetPopup(infoPopupId).ShowPopup();
}
