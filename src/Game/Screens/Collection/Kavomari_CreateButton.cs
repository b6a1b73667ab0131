/*
 * Shows the button that starts the creation of a new Korvu, together with its price. Refresh sets
 * the price and whether the button can be used, so it must be called before the button is shown
 * and whenever availability may have changed. A click checks availability again, asks the player
 * in a popup, and on acceptance moves the hub's state machine to the creation.
 */
using Korvu.Analytics;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;

namespace Korvu.Game.Screens.Collection;

public sealed class Kavomari_CreateButton : Component
{
    Button button = null!;
    UILocLabelTextMesh zozoveCostText = null!;

    internal static Kavomari_CreateButton AddTo(SceneObject parent)
    {
        // No click action is passed here, because the component that handles the click is created
        // only afterwards.
        var button = parent.AddCustomButton(Tone.Green, null, out var content);
        return button.Object.Add<Kavomari_CreateButton>(createButton =>
        {
            createButton.button = button;
            button.OnClick += createButton.Button_CreateNewKorvu;
            content.AddLabel(LocIDs.Armory_CreateNewKavomari, TextStyle.Caption)
                .Area.Fill(left: 24, bottom: 4, right: 152, top: 4);
            // Measured from the right edge, the caption ends at 152, the coin spans 140 to 86 and
            // the price 82 to 14, so they do not overlap.
            content.AddCoin().Area.Place(
                anchor: new(1, 0.5f), position: new(-86, 0), size: new(54, 54), pivot: new(1, 0.5f));
            createButton.zozoveCostText = content.AddText("", TextStyle.Caption);
            createButton.zozoveCostText.Area.SetAnchorsAndMargins(new(1, 0), Vector2.One, left: -82,
                bottom: 4, right: 14, top: 4);
        });
    }

    public void Refresh()
    {
        button.IsInteractable = KorvuService.instance.IsKorvuRecruitmentAvailable();
        zozoveCostText.SetTextDirectly($"{ServerConstants.KORVU_ZOZOVE_COST}");
    }

    public void Button_CreateNewKorvu()
    {
        // The button shows the state of the last Refresh, which may be out of date by the time of
        // the click.
        if (!KorvuService.instance.IsKorvuRecruitmentAvailable())
        {
            Log.Error("Clicked the Korvu button when you cannot make a new korvu!");
            return;
        }
        AskToCreateKorvu();
    }

    /// <summary>Starts the creation if the player accepts the price.</summary>
    internal static void AskToCreateKorvu() =>
        Service.Get<UIPanelService>().GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo).Show(
            LocIDs.Kavomari_Recruit_Title, LocIDs.Kavomari_Recruit_Body, static () =>
            {
                // This runs only when the player accepts, so a declined popup is not logged.
                AnalyticsService.LogButtonPressed("CreateNewKorvu");
                FSM_Hub.FSM.ChangeState("KavomariCreation");
            }, yesButtonID: LocIDs.Kavomari_Recruit_Button,
            bodySubstrings: [$"{ServerConstants.KORVU_ZOZOVE_COST}"]).Forget();
}
