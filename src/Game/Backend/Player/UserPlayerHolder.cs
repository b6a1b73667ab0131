using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Backend;

/// <summary>The player's data on the server, and all requests that change it.</summary>
public sealed partial class UserPlayerHolder
{
    public PlayerTimeZoneDifference UserTimeZoneDifference { get; set; } = new();

    public AllTrackedChestData UserTrackedChests { get; set; } = new();

    public AllTrackedQuestData UserTrackedQuests { get; set; } = new();

    public AllPlayfabCardInventoryData userPlayfabInventoryCardData { get; set; } = new();

    public UserDecksOwnedData userDecksOwnedData { get; set; } = new();

    public UserCoreData userCoreData { get; set; } = new();

    public AllKorvuPowers userKorvuPowerOwnedData { get; set; } = new();

    /// <summary>The player's creatures by id, with a separate dictionary for every 2500 ids.</summary>
    public Dictionary<string, Dictionary<int, KavomariCharacterPlayfabData>> userKorvuCollectionData { get; set; } = [];

    public KorvuSlotsPlayfabData userKorvuSlotsData { get; set; } = new();

    public UserNonePurchasedCardBacks userNonePurchasedCardBacks { get; set; } = new();

    /// <summary>Reads all data except the quests. <see cref="GetQuestData"/> reads those.</summary>
    public async Task FetchPlayerData()
    {
        var storeActions = await ServerService.Server.StaleReadGuard.RunRead(async () =>
        {
            var data = await PlayFabServerAdapter.CallAsync(new GetPlayerData(
            [
                UserDataKeys.OwnedDecksKey, UserDataKeys.UserDataKey,
                UserDataKeys.KorvuPowersOwnedDataKey, UserDataKeys.ChestData,
                UserDataKeys.CardInventoryData, UserDataKeys.KorvuActiveSlots, UserDataKeys.NonPurchasedCardBacks,
                .. UserDataKeys.GetAllCollectionKeys(),
            ]));
            return await Task.Run(() => data.Select(record => ParseRecord(record.Key, record.Value)).ToList());
        });
        foreach (var storeRecord in storeActions)
            storeRecord();
        CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    /// <summary>Parses a record and stores it in the property for its key. Unknown keys are ignored.</summary>
    public void SetSeralizedData(string key, string data)
    {
        ParseRecord(key, data)();
        if (key == UserDataKeys.NonPurchasedCardBacks)
            CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    /// <summary>
    /// Parses a record. The returned action stores it, so that several records can be replaced together.
    /// </summary>
    Action ParseRecord(string key, string data)
    {
        return key switch
        {
            UserDataKeys.CardInventoryData =>
                Parse<AllPlayfabCardInventoryData>(record => userPlayfabInventoryCardData = record),
            UserDataKeys.UserDataKey => Parse<UserCoreData>(record => userCoreData = record),
            UserDataKeys.KorvuActiveSlots => Parse<KorvuSlotsPlayfabData>(record => userKorvuSlotsData = record),
            UserDataKeys.OwnedDecksKey => Parse<UserDecksOwnedData>(record => userDecksOwnedData = record),
            UserDataKeys.ChestData => Parse<AllTrackedChestData>(record => UserTrackedChests = record),
            UserDataKeys.QuestData => Parse<AllTrackedQuestData>(record => UserTrackedQuests = record),
            UserDataKeys.KorvuPowersOwnedDataKey =>
                Parse<AllKorvuPowers>(record => userKorvuPowerOwnedData = record),
            UserDataKeys.NonPurchasedCardBacks =>
                Parse<UserNonePurchasedCardBacks>(record => userNonePurchasedCardBacks = record),
            UserDataKeys.Korvu_1_2500_Data or UserDataKeys.Korvu_2501_5000_Data or UserDataKeys.Korvu_5001_7500_Data
                or UserDataKeys.Korvu_7501_10000_Data =>
                Parse<Dictionary<int, KavomariCharacterPlayfabData>>(record =>
                    userKorvuCollectionData[key] = record),
            _ => Ignore,
        };

        static void Ignore() { }

        Action Parse<T>(Action<T> store)
        {
            var record = RecordJson.Read<T>(data);
            return () => store(record);
        }
    }

    public TrackedChests? GetTrackedChests(int korvuID) =>
        UserTrackedChests.allKorvuChestsData.GetValueOrDefault(korvuID);

    public void RemoveKorvuChests(int korvuID) => UserTrackedChests.allKorvuChestsData.Remove(korvuID);

    /// <summary>Sends the player's time zone, because he gets new quests at midnight.</summary>
    public Task SetUserTimeZone() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.SetTimeZone,
            new PlayerTimeZoneDifference { timeDifference = -TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow) }, false);
}
