namespace Korvu.Records.Backend;

/// <summary>The names of a player's statistics.</summary>
public static class UserStatisticKeys
{
    public const string loginKey = "LoggedIn";
    public const string FTUECheckpointKey = "FTUECheckpoint";
    public const string PushNotificationsKey = "PushNotificationsEnabled";
    public const string TotalZozoveSpent = "TotalZozoveSpent";
    public const string TotalZozoveSpent_Chests = "TotalZozoveSpent_Chests";
    public const string SuspiciousActivity = "SuspiciousActivity";
    public const string SuspiciousActivityPerpetual = "SuspiciousActivityPerpetual";

    /// <summary>The value of <see cref="FTUECheckpointKey"/> after the whole tutorial.</summary>
    public const int LastCheckpoint = 4;

    /// <summary>The value of <see cref="FTUECheckpointKey"/> after the tutorial's match.</summary>
    public const int MatchCheckpoint = 2;

    public static List<string> GetAllKeys() =>
    [
        loginKey, FTUECheckpointKey, PushNotificationsKey, TotalZozoveSpent,
        TotalZozoveSpent_Chests, SuspiciousActivity,
        SuspiciousActivityPerpetual,
    ];
}
