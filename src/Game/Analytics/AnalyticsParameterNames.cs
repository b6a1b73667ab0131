/*
 * Lists the keys of the values that accompany analytics events. AnalyticsService.LogEvent puts
 * them in a dictionary, so a key can occur only once in an event and a later value replaces an
 * earlier one.
 */
namespace Korvu.Analytics;

/// <summary>Stored events contain these names, so even spelling mistakes must stay.</summary>
public static class AnalyticsParameterNames
{
    /// <summary>
    /// LogEvent sets this key, buildVersion and isDeveloper itself, so callers need not pass them.
    /// </summary>
    public const string deviceSpecifcID = "deviceSpecifcID";
    /// <summary>
    /// Holds the version as text, such as "1.2.5", not as a number.
    /// </summary>
    public const string buildVersion = "buildVersion";
    public const string isDeveloper = "isDeveloper";
    public const string buttonID = "buttonID";
    public const string gameLoadName = "gameLoadName";
    public const string gameLoadStatus = "gameLoadStatus";
    /// <summary>
    /// In seconds, taken from GameLoadEvent.GameLoadTime.
    /// </summary>
    public const string gameLoadTime = "gameLoadTime";
    public const string sessionLength = "sessionLength";
    public const string totalGamePlayTime = "totalGamePlayTime";
    public const string gameModeType = "gameModeType";
    public const string playerLevel = "playerLevel";
    public const string cardID = "cardID";
    public const string victory = "victory";
    public const string disciplineID = "disciplineID";
    public const string korvPower = "korvPower";
    public const string productID = "productID";
    public const string bundleTimeRemaining = "bundleTimeRemaining";
    public const string cardsOwned = "cardsOwned";
    public const string amountZozove = "amountZozove";
    public const string kavomariID = "kavomariID";
    public const string chestType = "chestType";
    public const string totalZozoveSpent = "totalZozoveSpent";
    public const string totalZozoveSpentChests = "totalZozoveSpentChests";
    /// <summary>
    /// Separate from tutChestTotalTime, so choose the key that fits the event.
    /// </summary>
    public const string tutChestTime = "tutChestTime";
    public const string tutChestTotalTime = "tutChestTotalTime";
    public const string tutorialCheckpoint = "tutorialCheckpoint";
    public const string tutStepTime = "tutStepTime";
    /// <summary>
    /// Has the same text as an event name in AnalyticsEventNames, but is used as a key.
    /// </summary>
    public const string tutorialTotalTime = "tutorialTotalTime";
    public const string tutorialMatchStep = "tutorialMatchStep";
}
