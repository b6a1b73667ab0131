/*
 * Names the statistics kept for a player and defines two tutorial checkpoints as numbers.
 * GetAllKeys gathers the names for code that handles them together.
 */
namespace Korvu.Records.Backend;

public static class UserStatisticKeys
{
    public const string loginKey = "LoggedIn";
    /// <summary>
    /// ServerConstants.FTUE_STATISTICS_KEY takes its value from here.
    /// </summary>
    public const string FTUECheckpointKey = "FTUECheckpoint";
    public const string PushNotificationsKey = "PushNotificationsEnabled";
    public const string TotalZozoveSpent = "TotalZozoveSpent";
    public const string TotalZozoveSpent_Chests = "TotalZozoveSpent_Chests";
    public const string SuspiciousActivity = "SuspiciousActivity";
    public const string SuspiciousActivityPerpetual = "SuspiciousActivityPerpetual";

    public const int CheckpointAfterTutorialMatch = 2;
    public const int CheckpointAfterTutorial = 4;

    /// <summary>
    /// Written by hand, so a new key must also be added here to be included. The checkpoints are
    /// values rather than keys and do not belong in the list.
    /// </summary>
    public static List<string> GetAllKeys() =>
    [
        loginKey, FTUECheckpointKey, PushNotificationsKey, TotalZozoveSpent,
        TotalZozoveSpent_Chests, SuspiciousActivity,
        SuspiciousActivityPerpetual,
    ];
}
