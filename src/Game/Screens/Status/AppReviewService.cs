/*
 * Decides whether to show the rating popup, and keeps the time and number of requests in the
 * preferences. TryShowReview makes the checks, records the request and calls PromptAppReview,
 * which neither checks nor records anything itself. The popup's yes button then opens the store
 * page, while its no button leads to an empty handler.
 */
using System.Globalization;

namespace Korvu.Game.Screens.Status;

/// <summary>Asks experienced players to rate the game, less and less often.</summary>
public sealed class AppReviewService : IServiceStandard
{
    const string NumReviewsSeenKey = "_NumReviewsSeen";
    const string PromptReviewLastSeenKey = "_ReviewLastSeen";
    const int DAYS_IN_MONTH = 30;

    public static AppReviewService? instance;

    /// <summary>If this is empty, nobody is asked to rate the game.</summary>
    public static string GOOGLE_PLAY_URL { get; set; } = "";

    public static string APP_STORE_URL { get; set; } = "";

    static int NumReviewsSeen
    {
        get => World.Current.Preferences.GetInt(NumReviewsSeenKey);
        set => World.Current.Preferences.SetInt(NumReviewsSeenKey, value);
    }

    static DateTime LastTimeSeenReview
    {
        // A missing or unreadable value counts as the earliest possible date, so no wait is left
        // to hold back a request.
        get => DateTime.TryParse(World.Current.Preferences.GetString(PromptReviewLastSeenKey),
            CultureInfo.InvariantCulture, out var time) ? time : DateTime.MinValue;
        set
        {
            World.Current.Preferences.SetString(PromptReviewLastSeenKey,
                value.ToString("s", CultureInfo.InvariantCulture));
            World.Current.Preferences.Save();
        }
    }

    public void InitEssentials() => instance = this;

    public void InitFinal() { }

    public void TryShowReview()
    {
        const int minSecondsSinceStart = 10 * 60;
        var requestCount = NumReviewsSeen;
        // Days to wait since the last request: none before the first, 30 after one, 90 after two
        // and 365 after three or more.
        var daysBetweenRequests = requestCount switch { 0 => 0, 1 => DAYS_IN_MONTH, 2 => 3 * DAYS_IN_MONTH, _ => 365 };
        if (GOOGLE_PLAY_URL.Length == 0 || (DateTime.Now - LastTimeSeenReview).Days < daysBetweenRequests
            || World.Current.Clock.UnscaledNow < minSecondsSinceStart || !IsExperiencedPlayer())
            return;
        // Recorded before the popup opens, so the request counts whatever the player answers.
        LastTimeSeenReview = DateTime.Now;
        NumReviewsSeen = requestCount + 1;
        PromptAppReview();
    }

    public void PromptAppReview()
    {
        QVLog.Log("Prompting for app review", nameof(AppReviewService));
        var popup = Service.Get<UIPanelService>().GetPanel<PNL_AppInterruptionsPopup>();
        popup.LockPopupWhenShown();
        popup.Show(AppInterruptionPopupType.RateTheGame, OpenGooglePlayURL, OnPopupClosed);
    }

    public void OpenGooglePlayURL() => WebPage.Open(GOOGLE_PLAY_URL);

    public void OpenAppStoreURL() => WebPage.Open(APP_STORE_URL);

    public void OnPopupClosed() { }

    /// <summary>
    /// True once the account is 7 full days old or the player has reached level 15. Without a
    /// creation time, the level alone decides.
    /// </summary>
    static bool IsExperiencedPlayer() =>
        ServerService.User.PlayerProfile?.AccountCreationTime is { } creationTime
            && (ServerService.Now - creationTime).Days > 6
        || ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel > 14;
}
