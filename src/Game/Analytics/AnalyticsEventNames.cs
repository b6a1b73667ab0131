/*
 * Gives each analytics event one spelling, for use as the first argument of
 * AnalyticsService.LogEvent. Letter case varies, as in Item_Purchased, so take the constant
 * instead of typing the text. Constants are compiled into the assemblies that use them, which must
 * be rebuilt after a change.
 */
namespace Korvu.Analytics;

public static class AnalyticsEventNames
{
    /// <summary>
    /// Sent by AnalyticsService.LogButtonPressed, together with the parameter buttonID.
    /// </summary>
    public const string buttonClicked = "buttonClicked";
    public const string gameLoadEvent = "gameLoadEvent";
    public const string appSessionSuspended = "appSessionSuspended";
    public const string appSessionClosed = "appSessionClosed";
    public const string matchForfeitsTotal = "matchForfeitsTotal";
    public const string disciplineCardWinRate = "disciplineCardWinRate";
    public const string traitCardWinRate = "traitCardWinRate";
    public const string disciplineWinRate = "disciplineWinRate";
    public const string korvPowerWinRate = "korvPowerWinRate";
    public const string matchWinsTotal = "matchWinsTotal";
    public const string matchDefeatsTotal = "matchDefeatsTotal";
    public const string bundleBought = "bundleBought";
    public const string xpBoostBought = "xpBoostBought";
    public const string Item_Purchased = "Item_Purchased";
    public const string newKavomariAcquired = "newKavomariAcquired";
    public const string chestsOpenEarly = "chestsOpenEarly";

    /// <summary>
    /// A different event from tutChestUnlockTotalTime, although the names are close.
    /// </summary>
    public const string TutChestUnlockTime = "TutChestUnlockTime";

    /// <summary>The time from opening the tutorial's chest to closing the rewards.</summary>
    public const string tutChestUnlockTotalTime = "tutChestUnlockTotalTime";

    public const string tutCheckPointCompleted = "tutCheckPointCompleted";
    /// <summary>
    /// AnalyticsParameterNames has a parameter with the same text. The one names an event, the
    /// other a value inside an event.
    /// </summary>
    public const string tutorialTotalTime = "tutorialTotalTime";
    public const string tutMatchTurnCompleted = "tutMatchTurnCompleted";
}
