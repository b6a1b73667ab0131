/*
 * Names a player's records and divides Korvu data among four of them by id. GetKorvuDataSlot finds
 * the record for one Korvu, while GetAllCollectionKeys lists all four for code that needs the
 * whole collection. A change to the ranges must be made in the constants and both methods, or some
 * Korvu would be missed.
 */
namespace Korvu.Records.Backend;

/// <summary>The keys of a player's records on the server.</summary>
public static class UserDataKeys
{
    public const string OwnedDecksKey = "OwnedDecks";
    /// <summary>
    /// Begins with a small letter, unlike the other keys; the text must match existing records.
    /// </summary>
    public const string UserDataKey = "userData";
    public const string KorvuPowersOwnedDataKey = "OwnedPowers";
    public const string QuestData = "QuestData";
    public const string ChestData = "ChestData";
    public const string CardInventoryData = "CardInventoryData";
    public const string KorvuActiveSlots = "KorvuActiveSlots";
    public const string NonPurchasedCardBacks = "NonPurchasedCardBacks";
    public const string Korvu_1_2500_Data = "Korvu_1_2500_Data";
    public const string Korvu_2501_5000_Data = "Korvu_2501_5000_Data";
    public const string Korvu_5001_7500_Data = "Korvu_5001_7500_Data";
    public const string Korvu_7501_10000_Data = "Korvu_7501_10000_Data";
    public const string TimeZone = "TimeZone";
    public const string BlockedPlayers = "BlockedPlayers";
    public const string GameStartTime = "GameStartTime";
    public const string RewardToUnlock = "RewardToUnlock";
    public const string RecentGames = "RecentGames";
    public const string PackOpeningTracking = "PackOpeningTracking";
    public const string RankedConnectionState = "RankedConnectionState";
    public const string DecreaseSuspiciousActivity = "DecreaseSuspiciousActivity";
    public const string CommunityMessageLastClaimed = "CommunityMessageLastClaimed";

    /// <summary>
    /// The cases are tested from top to bottom, so each needs only its upper limit: 2500 belongs to
    /// the first record, 2501 to the second and 7501 to the last. No id is rejected: 0 and negative
    /// ids go to the first record, and ids above 10000 go to the last.
    /// </summary>
    public static string GetKorvuDataSlot(int korvuID) => korvuID switch
    {
        <= 2500 => Korvu_1_2500_Data,
        <= 5000 => Korvu_2501_5000_Data,
        <= 7500 => Korvu_5001_7500_Data,
        _ => Korvu_7501_10000_Data,
    };

    /// <summary>
    /// Builds a new list on each call, in ascending order of ids, so callers can change their copy.
    /// </summary>
    public static List<string> GetAllCollectionKeys() =>
        [Korvu_1_2500_Data, Korvu_2501_5000_Data, Korvu_5001_7500_Data, Korvu_7501_10000_Data];
}
