using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tutorial;
using Quorvell.Analytics;
using Quorvell.Privacy;

namespace Korvu.Analytics;

// No events are recorded before the player agrees. The question is asked once, in the menu, after the first steps in
// the game.
public sealed partial class AnalyticsService
{
    static void AskForConsent(PNL_NavBar.State menu)
    {
        if (menu != PNL_NavBar.State.MainMenu || AnalyticsManager.Destination is null || !FTUEService.HasCompletedFTUE)
            return;
        var consent = TrackingConsent.Instance!;
        consent.inGamePrompt.Interface = new ConsentQuestion();
        consent.PollTrackingConsent(null);
    }
}
