using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tutorial;
using Quorvell.Analytics;
using Quorvell.Privacy;

namespace Korvu.Analytics;

// Events are only recorded if the player agrees. The main menu asks once, after the tutorial.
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
