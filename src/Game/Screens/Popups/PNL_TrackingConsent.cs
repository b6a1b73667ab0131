using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Quorvell.Interfaces;

namespace Korvu.Game.Screens.Popups;

/// <summary>
/// Asks for permission to record what the player does. The question returns until the player has answered it.
/// </summary>
public sealed class PNL_TrackingConsent : UIPanel_Popup, IConfirmationDialog
{
    const string Declined = "Declined";

    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_TrackingConsent>(General_UIPanelIds.TrackingConsent, static panel =>
        {
            var board = panel.Dress(new(1000, 500), LocIDs.Privacy_Consent_Title, LocIDs.Privacy_Consent_Body);
            var scribe = board.AddOnlooker("scribe", 0, 330);
            // Above the title band, with the tassel still inside the screen.
            scribe.Area.AnchoredPosition += new Vector2(0, 46);
            Engine.Canvases.RectTransform.Of(board.Object.Parent!).AnchoredPosition = new(0, -70);
            panel.PopupTitle!.Sign.Between(new(0, 1), Vector2.One, 70, -66, 70, -30);
            var keys = board.Object.AddButtonRow();
            keys.AddButton(LocIDs.Popup_No, Tone.Plum, () => panel.UI_ClosePopup_Custom(Declined)).On(Key.Escape);
            keys.AddButton(LocIDs.Popup_Yes, Tone.Green, panel.UI_ClosePopup_Confirm).On(Key.Enter);
        });

    // New players are asked after their first match. At the end of the tutorial there are enough other questions.
    bool IsTimeToAsk => ServerService.User.UserPlayerData.userCoreData.playerStatsData.gamesPlayed > 0
        && UIPanelService.PanelIsActive(Hub_UIPanelIds.MainMenu)
        && !UIPanelService.AnyPanelIsActive<UIPanel_Popup>()
        && !UIPanelService.AnyPanelIsActive<ChallengePopup>()
        && Service.Get<MatchmakingService>().IsMatchmakingAvailable;

    public bool ShowDialog(Action _onConfirm, Action _onDecline)
    {
        Ask().Forget();
        return true;

        async Task Ask()
        {
            while (!IsTimeToAsk || !FSM_Hub.MayAsk)
                await World.MainThread.Delay(1);
            FSM_Hub.RememberQuestion();
            // The popup closes without an answer when the player leaves the menu. Then it waits until the menu is back.
            string answer;
            while ((answer = IsTimeToAsk ? await ShowPopupAsync() : PopupResult_Cancel) == PopupResult_Cancel)
                await World.MainThread.Delay(1);
            (answer == PopupResult_Confirm ? _onConfirm : _onDecline)();
        }
    }
}
