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

    /// <summary>The creatures by their ids, in groups of 2500.</summary>
    public Dictionary<string, Dictionary<int, KavomariCharacterPlayfabData>> userKorvuCollectionData { get; set; } = [];

    public KorvuSlotsPlayfabData userKorvuSlotsData { get; set; } = new();

    public UserNonePurchasedCardBacks userNonePurchasedCardBacks { get; set; } = new();

    /// <summary>Reads all data except the quests, for which there is a separate function.</summary>
    public async Task FetchPlayerData()
    {
        var records = await ServerService.Server.StaleReadGuard.Read(async () =>
        {
            var data = await PlayFabServerAdapter.CallAsync(new GetPlayerData(
            [
                UserDataKeys.OwnedDecksKey, UserDataKeys.UserDataKey,
                UserDataKeys.KorvuPowersOwnedDataKey, UserDataKeys.ChestData,
                UserDataKeys.CardInventoryData, UserDataKeys.KorvuActiveSlots, UserDataKeys.NonPurchasedCardBacks,
                .. UserDataKeys.GetAllCollectionKeys(),
            ]));
            return await Task.Run(() => data.Select(record => Read(record.Key, record.Value)).ToList());
        });
        foreach (var store in records)
            store();
        CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    /// <summary>Replaces the record with this key. Unknown keys are ignored.</summary>
    public void SetSeralizedData(string key, string data)
    {
        Read(key, data)();
        if (key == UserDataKeys.NonPurchasedCardBacks)
            CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    /// <summary>
    /// Parses a record. The returned action stores it, so that several records can be replaced together.
    /// </summary>
    Action Read(string key, string data)
    {
        return key switch
        {
            UserDataKeys.CardInventoryData =>
                ParseRecord<AllPlayfabCardInventoryData>(record => userPlayfabInventoryCardData = record),
            UserDataKeys.UserDataKey => ParseRecord<UserCoreData>(record => userCoreData = record),
            UserDataKeys.KorvuActiveSlots => ParseRecord<KorvuSlotsPlayfabData>(record => userKorvuSlotsData = record),
            UserDataKeys.OwnedDecksKey => ParseRecord<UserDecksOwnedData>(record => userDecksOwnedData = record),
            UserDataKeys.ChestData => ParseRecord<AllTrackedChestData>(record => UserTrackedChests = record),
            UserDataKeys.QuestData => ParseRecord<AllTrackedQuestData>(record => UserTrackedQuests = record),
            UserDataKeys.KorvuPowersOwnedDataKey =>
                ParseRecord<AllKorvuPowers>(record => userKorvuPowerOwnedData = record),
            UserDataKeys.NonPurchasedCardBacks =>
                ParseRecord<UserNonePurchasedCardBacks>(record => userNonePurchasedCardBacks = record),
            UserDataKeys.Korvu_1_2500_Data or UserDataKeys.Korvu_2501_5000_Data or UserDataKeys.Korvu_5001_7500_Data
                or UserDataKeys.Korvu_7501_10000_Data =>
                ParseRecord<Dictionary<int, KavomariCharacterPlayfabData>>(record =>
                    userKorvuCollectionData[key] = record),
            _ => Ignore,
        };

        static void Ignore() { }

        Action ParseRecord<T>(Action<T> store)
        {
            var record = RecordJson.Read<T>(data);
            return () => store(record);
        }
    }

    public TrackedChests? GetTrackedChests(int korvuID) =>
        UserTrackedChests.allKorvuChestsData.GetValueOrDefault(korvuID);

    public void RemoveKorvuChests(int korvuID) => UserTrackedChests.allKorvuChestsData.Remove(korvuID);

    /// <summary>Sends the player's time zone, because new quests are available at his midnight.</summary>
    public Task SetUserTimeZone() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.SetTimeZone,
            new PlayerTimeZoneDifference { timeDifference = -TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow) }, false);
}
