using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Backend;

/// <summary>What the server has stored of the player, and every request that changes it.</summary>
public sealed partial class UserPlayerHolder
{
    public PlayerTimeZoneDifference UserTimeZoneDifference { get; set; } = new();

    public AllTrackedChestData UserTrackedChests { get; set; } = new();

    public AllTrackedQuestData UserTrackedQuests { get; set; } = new();

    public AllPlayfabCardInventoryData userPlayfabInventoryCardData { get; set; } = new();

    public UserDecksOwnedData userDecksOwnedData { get; set; } = new();

    public UserCoreData userCoreData { get; set; } = new();

    public AllKorvuPowers userKorvuPowerOwnedData { get; set; } = new();

    /// <summary>The creatures by their id, in blocks of 2500.</summary>
    public Dictionary<string, Dictionary<int, KavomariCharacterPlayfabData>> userKorvuCollectionData { get; set; } = [];

    public KorvuSlotsPlayfabData userKorvuSlotsData { get; set; } = new();

    public UserNonePurchasedCardBacks userNonePurchasedCardBacks { get; set; } = new();

    /// <summary>Reads everything but the quests, which have a question of their own.</summary>
    public async Task FetchPlayerData()
    {
        var records = await ServerService.Server.Freshness.Read(async () =>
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

    /// <summary>Replaces the record of that key; an unknown one means nothing here.</summary>
    public void SetSeralizedData(string key, string data)
    {
        Read(key, data)();
        if (key == UserDataKeys.NonPurchasedCardBacks)
            CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    /// <summary>Reads a record, and answers with what puts it in its place.</summary>
    Action Read(string key, string data)
    {
        return key switch
        {
            UserDataKeys.CardInventoryData =>
                As<AllPlayfabCardInventoryData>(record => userPlayfabInventoryCardData = record),
            UserDataKeys.UserDataKey => As<UserCoreData>(record => userCoreData = record),
            UserDataKeys.KorvuActiveSlots => As<KorvuSlotsPlayfabData>(record => userKorvuSlotsData = record),
            UserDataKeys.OwnedDecksKey => As<UserDecksOwnedData>(record => userDecksOwnedData = record),
            UserDataKeys.ChestData => As<AllTrackedChestData>(record => UserTrackedChests = record),
            UserDataKeys.QuestData => As<AllTrackedQuestData>(record => UserTrackedQuests = record),
            UserDataKeys.KorvuPowersOwnedDataKey => As<AllKorvuPowers>(record => userKorvuPowerOwnedData = record),
            UserDataKeys.NonPurchasedCardBacks =>
                As<UserNonePurchasedCardBacks>(record => userNonePurchasedCardBacks = record),
            UserDataKeys.Korvu_1_2500_Data or UserDataKeys.Korvu_2501_5000_Data or UserDataKeys.Korvu_5001_7500_Data
                or UserDataKeys.Korvu_7501_10000_Data =>
                As<Dictionary<int, KavomariCharacterPlayfabData>>(record => userKorvuCollectionData[key] = record),
            _ => Ignore,
        };

        static void Ignore() { }

        Action As<T>(Action<T> store)
        {
            var record = RecordJson.Read<T>(data);
            return () => store(record);
        }
    }

    public TrackedChests? GetTrackedChests(int korvuID) =>
        UserTrackedChests.allKorvuChestsData.GetValueOrDefault(korvuID);

    public void RemoveKorvuChests(int korvuID) => UserTrackedChests.allKorvuChestsData.Remove(korvuID);

    /// <summary>Quests begin anew at the player's own midnight.</summary>
    public Task SetUserTimeZone() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.SetTimeZone,
            new PlayerTimeZoneDifference { timeDifference = -TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow) }, false);
}
