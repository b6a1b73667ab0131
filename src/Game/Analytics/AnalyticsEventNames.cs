namespace Korvu.Analytics;

public static class AnalyticsEventNames
{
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

    /// <summary>The time from the end of the tutorial until the player opened the chest from the tutorial.</summary>
    public const string TutChestUnlockTime = "TutChestUnlockTime";

    /// <summary>Tells how long it took from opening this chest to closing the screen with its rewards.</summary>
    public const string tutChestUnlockTotalTime = "tutChestUnlockTotalTime";

    public const string tutCheckPointCompleted = "tutCheckPointCompleted";
    public const string tutorialTotalTime = "tutorialTotalTime";
    public const string tutMatchTurnCompleted = "tutMatchTurnCompleted";
}
