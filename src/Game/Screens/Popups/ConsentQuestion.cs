/*
 * Puts the consent question to the player through the shared yes/no popup and runs the matching
 * callback. ShowDialog starts a background task that waits for a quiet moment in the main menu,
 * then repeats the question until one of the two buttons has been pressed.
 */
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Quorvell.Interfaces;

namespace Korvu.Game.Screens.Popups;

/// <summary>Asks for permission to record what the player does.</summary>
public sealed class ConsentQuestion : IConfirmationDialog
{
    static UIPanelService Panels => Service.Get<UIPanelService>();

    // New players are asked only after their first match, because the tutorial ends with several other questions.
    static bool IsTimeToAsk => ServerService.User.UserPlayerData.userCoreData.playerStatsData.gamesPlayed > 0
        && Panels.PanelIsActive(Hub_UIPanelIds.MainMenu)
        && !Panels.AnyPanelIsActive<UIPanel_Popup>()
        && !Panels.AnyPanelIsActive<ChallengePopup>()
        && Service.Get<MatchmakingService>().IsMatchmakingAvailable;

    /// <summary>
    /// Returns true at once, before anything is on screen. The answer arrives later through one of
    /// the callbacks.
    /// </summary>
    public bool ShowDialog(Action _onConfirm, Action _onDecline)
    {
        Ask(_onConfirm, _onDecline).Forget();
        return true;
    }

    static async Task Ask(Action onConfirm, Action onDecline)
    {
        var mainThread = World.Current.MainThread;
        while (!IsTimeToAsk || !FSM_Hub.MayShowNextPrompt)
            await mainThread.Delay(seconds: 1);
        FSM_Hub.MarkPromptShown();
        Action? chosenAction = null;
        // The button callbacks only record the choice. If the popup closes without one,
        // chosenAction is still null and the question is asked again.
        while (chosenAction is null)
        {
            if (IsTimeToAsk)
                await Panels.GetPanel<PNL_YesNoPopup>(General_UIPanelIds.YesNo).Show(LocIDs.Privacy_Consent_Title,
                    LocIDs.Privacy_Consent_Body, () => chosenAction = onConfirm, () => chosenAction = onDecline);
            else
                await mainThread.Delay(seconds: 1);
        }
        chosenAction();
    }
}
