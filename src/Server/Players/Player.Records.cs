using Korvu.Records.Calls;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

// The player's records by subject. The game reads most of them in their stored form.
public sealed partial class Player
{
    public UserCoreData Core => Record<UserCoreData>(UserDataKeys.UserDataKey);
    public int Level => Core.playerExperienceData.playerLevel;

    public CardCollection Cards =>
        new(Record<AllPlayfabCardInventoryData>(UserDataKeys.CardInventoryData).allInventoryCards);
    public UserDecksOwnedData Decks => Record<UserDecksOwnedData>(UserDataKeys.OwnedDecksKey);
    public AllTrackedChestData Chests => Record<AllTrackedChestData>(UserDataKeys.ChestData);
    public AllTrackedQuestData Quests => Record<AllTrackedQuestData>(UserDataKeys.QuestData);
    public KorvuSlotsPlayfabData Slots => Record<KorvuSlotsPlayfabData>(UserDataKeys.KorvuActiveSlots);
    public CreatureCollection Creatures => new(UserDataKeys.GetAllCollectionKeys()
        .ConvertAll(Record<Dictionary<int, KavomariCharacterPlayfabData>>));

    public UserNonePurchasedCardBacks FreeCardBacks =>
        Record<UserNonePurchasedCardBacks>(UserDataKeys.NonPurchasedCardBacks);

    public PlayerTimeZoneDifference TimeZone => Record<PlayerTimeZoneDifference>(UserDataKeys.TimeZone);
    public GameStartTimeData GameStart => Record<GameStartTimeData>(UserDataKeys.GameStartTime);
    public RecentGamesData RecentGames => Record<RecentGamesData>(UserDataKeys.RecentGames);
    public PackOpeningTracking OpenedPacks => Record<PackOpeningTracking>(UserDataKeys.PackOpeningTracking);
    public CommunityMessageLastClaimedData CommunityMessage =>
        Record<CommunityMessageLastClaimedData>(UserDataKeys.CommunityMessageLastClaimed);

    // Records that the game never reads. Their keys must not change, because they are stored.
    public Wallet Wallet => Record<Wallet>("Wallet");
    public ItemCollection Items => Record<ItemCollection>("Items");
    public Inventory Inventory => new(Items.Items, Wallet.Balances);
    public Dictionary<string, int> Statistics => Record<Dictionary<string, int>>("Statistics");
    public QuestProgress QuestProgress => Record<QuestProgress>("Deeds");
    public Milestones Milestones => Record<Milestones>("Milestones");

    /// <summary>The records that the game may read by key.</summary>
    public static IReadOnlySet<string> ReadableKeys { get; } = new HashSet<string>([
        UserDataKeys.OwnedDecksKey, UserDataKeys.UserDataKey,
        UserDataKeys.KorvuPowersOwnedDataKey, UserDataKeys.QuestData,
        UserDataKeys.ChestData, UserDataKeys.CardInventoryData, UserDataKeys.KorvuActiveSlots,
        UserDataKeys.NonPurchasedCardBacks, .. UserDataKeys.GetAllCollectionKeys()]);
}
