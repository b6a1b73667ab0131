/*
 * Collects limits, costs and time spans as compile-time constants. The compiler copies a constant
 * into each assembly that uses it, so after a change those assemblies must be rebuilt as well.
 */
namespace Korvu.Records.Backend;

public static class ServerConstants
{
    public const int MAX_FRIENDS = 200;
    public const int NOTIFICATIONS_MAX_TAKE = 20;
    /// <summary>
    /// Shorter than DEEPLINK_TIMEOUT_DAYS: a link expires after 24 hours but is deleted after 48,
    /// so it remains on record for a day after expiry.
    /// </summary>
    public const double DEEPLINK_EXPIRY_HOURS = 24.0;
    public const int KORVU_ZOZOVE_COST = 100;
    public const int MAX_CHESTS = 3;
    public const int NUM_CHEST_TABLES = 5;
    public const int TIME_TO_OPEN_FTUE_CHEST = 0;
    public const int NOTIFICATION_TIMEOUT_HOURS = 7;

    /// <summary>The server deletes an expired friend link this long after the link was created.</summary>
    public const int DEEPLINK_TIMEOUT_DAYS = 2;

    public const int GAMESTATUS_TIMEOUT_DAYS = 1;

    public const string FRIEND_KORVU_KEY = "KorvuID";

    /// <summary>
    /// Equals the upper end of the last id range in UserDataKeys.
    /// </summary>
    public const int MAX_KORVUS = 10000;

    // Currently unused:
    public const int PLAYFAB_EXPIRY = 7;
    public const string FTUE_STATISTICS_KEY = UserStatisticKeys.FTUECheckpointKey;
    public const string ACTIVITY_STATISTICS_KEY = UserStatisticKeys.SuspiciousActivity;
    public const int FTUE_KORVU_CREATION_INDEX = 2;
}
