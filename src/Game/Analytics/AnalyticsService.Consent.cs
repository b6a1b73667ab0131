/*
 * Asks for tracking consent when the player reaches the main menu, provided that analytics has a
 * destination and HasCompletedFTUE is true. InitFinal subscribes the method to
 * FSM_Hub.OnMenuChanged, so the conditions are tested again at each menu change.
 */
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tutorial;
using Quorvell.Analytics;
using Quorvell.Privacy;

namespace Korvu.Analytics;

public sealed partial class AnalyticsService
{
    static void AskForConsentInMainMenu(PNL_NavBar.State menu)
    {
        if (menu != PNL_NavBar.State.MainMenu || AnalyticsManager.Destination is null || !FTUEService.HasCompletedFTUE)
            return;
        var trackingConsent = TrackingConsent.Instance!;
        trackingConsent.inGamePrompt.Interface = new ConsentQuestion();
        trackingConsent.PollTrackingConsent(_onStateDetermined: null);
    }
}
