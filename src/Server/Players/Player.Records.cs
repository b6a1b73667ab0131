/*
 * Gives typed access to the player's stored data. Most properties ask GetRecord for one record by
 * its key, and the type given there has to fit what is stored under that key. Level, Cards,
 * OwnedKorvu and Inventory hold no data of their own but are derived from such records on each
 * access.
 */
using Korvu.Records.Calls;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

public sealed partial class Player
{
    public UserCoreData Core => GetRecord<UserCoreData>(UserDataKeys.UserDataKey);
    public int Level => Core.playerExperienceData.playerLevel;

    /// <summary>
    /// The wrapper is new each time but works on the record's own list, so cards added or removed
    /// through it change the record.
    /// </summary>
    public CardCollection Cards =>
        new(GetRecord<AllPlayfabCardInventoryData>(UserDataKeys.CardInventoryData).allInventoryCards);
    public UserDecksOwnedData Decks => GetRecord<UserDecksOwnedData>(UserDataKeys.OwnedDecksKey);
    public AllTrackedChestData Chests => GetRecord<AllTrackedChestData>(UserDataKeys.ChestData);
    public AllTrackedQuestData Quests => GetRecord<AllTrackedQuestData>(UserDataKeys.QuestData);
    public KorvuSlotsPlayfabData KorvuSlots => GetRecord<KorvuSlotsPlayfabData>(UserDataKeys.KorvuActiveSlots);
    /// <summary>
    /// ConvertAll keeps the order of the keys, and KorvuCollection relies on it to find the record
    /// for an id. Another order would look up Korvu in the wrong record.
    /// </summary>
    public KorvuCollection OwnedKorvu => new(UserDataKeys.GetAllCollectionKeys()
        .ConvertAll(GetRecord<Dictionary<int, KavomariCharacterPlayfabData>>));

    public UserNonePurchasedCardBacks FreeCardBacks =>
        GetRecord<UserNonePurchasedCardBacks>(UserDataKeys.NonPurchasedCardBacks);

    public PlayerTimeZoneDifference TimeZone => GetRecord<PlayerTimeZoneDifference>(UserDataKeys.TimeZone);
    public GameStartTimeData PracticeMatchStart => GetRecord<GameStartTimeData>(UserDataKeys.GameStartTime);
    public RecentGamesData RecentGames => GetRecord<RecentGamesData>(UserDataKeys.RecentGames);
    public PackOpeningTracking OpenedPackCounts =>
        GetRecord<PackOpeningTracking>(UserDataKeys.PackOpeningTracking);
    public CommunityMessageLastClaimedData CommunityMessageClaim =>
        GetRecord<CommunityMessageLastClaimedData>(UserDataKeys.CommunityMessageLastClaimed);

    // The names in quotes are database keys and must not change.
    public Wallet Wallet => GetRecord<Wallet>("Wallet");
    public ItemCollection Items => GetRecord<ItemCollection>("Items");
    public Dictionary<string, int> Statistics => GetRecord<Dictionary<string, int>>("Statistics");
    public PendingQuestProgress PendingQuestProgress => GetRecord<PendingQuestProgress>("Deeds");
    public ServerNotes ServerNotes => GetRecord<ServerNotes>("Milestones");

    /// <summary>
    /// Combines two records, the item list and the wallet's balances, into one object.
    /// </summary>
    public Inventory Inventory => new(Items.Items, Wallet.Balances);

    /// <summary>
    /// A list of what is allowed: a key that is missing here, such as the one for RecentGames or
    /// TimeZone, does not count as readable, and a new record stays out until its key is added.
    /// </summary>
    public static IReadOnlySet<string> KeysReadableByGame { get; } = new HashSet<string>([
        UserDataKeys.OwnedDecksKey, UserDataKeys.UserDataKey,
        UserDataKeys.KorvuPowersOwnedDataKey, UserDataKeys.QuestData,
        UserDataKeys.ChestData, UserDataKeys.CardInventoryData, UserDataKeys.KorvuActiveSlots,
        UserDataKeys.NonPurchasedCardBacks, .. UserDataKeys.GetAllCollectionKeys()]);
}
