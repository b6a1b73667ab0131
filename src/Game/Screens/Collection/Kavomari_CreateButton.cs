using Korvu.Analytics;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;

namespace Korvu.Game.Screens.Collection;

/// <summary>Starts the creation of a new creature. The button shows the price in Zozove, the game's money.</summary>
public sealed class Kavomari_CreateButton : Component
{
    Button button = null!;
    UILocLabelTextMesh zozoveCostText = null!;

    internal static Kavomari_CreateButton AddTo(SceneObject parent)
    {
        var button = parent.AddCustomButton(Tone.Green, null, out var content);
        return button.Object.Add<Kavomari_CreateButton>(item =>
        {
            item.button = button;
            button.OnClick += item.Button_CreateNewKorvu;
            content.AddLabel(LocIDs.Armory_CreateNewKavomari, TextStyle.Caption).Area.Fill(24, 4, 152, 4);
            content.AddCoin().Area.Place(new(1, 0.5f), new(-86, 0), new(54, 54), new(1, 0.5f));
            item.zozoveCostText = content.AddText("", TextStyle.Caption);
            item.zozoveCostText.Area.FillPart(new(1, 0), Vector2.One, -82, 4, 14, 4);
        });
    }

    public void Refresh()
    {
        button.IsInteractable = KorvuService.instance.IsKorvuRecruitmentAvailable();
        zozoveCostText.SetTextDirectly($"{ServerConstants.KORVU_ZOZOVE_COST}");
    }

    public void Button_CreateNewKorvu()
    {
        if (!KorvuService.instance.IsKorvuRecruitmentAvailable())
        {
            Log.Error("Clicked the Korvu button when you cannot make a new korvu!");
            return;
        }
        AskToCreateKorvu();
    }

    /// <summary>Starts the creation if the player agrees to the price.</summary>
    internal static void AskToCreateKorvu() =>
        Service.Get<UIPanelService>().GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo).Show(
            LocIDs.Kavomari_Recruit_Title, LocIDs.Kavomari_Recruit_Body, static () =>
            {
                AnalyticsService.LogButtonPressed("CreateNewKorvu");
                FSM_Hub.FSM.ChangeState("KavomariCreation");
            }, yesButtonID: LocIDs.Kavomari_Recruit_Button,
            bodySubstrings: [$"{ServerConstants.KORVU_ZOZOVE_COST}"]).Forget();
}
