using Korvu.Game.Collection;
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
        var data = await PlayFabServerAdapter.CallAsync(new GetPlayerData(
        [
            UserDataKeys.OwnedDecksKey, UserDataKeys.UserDataKey, UserDataKeys.KorvuPowersOwnedDataKey, UserDataKeys.ChestData,
            UserDataKeys.CardInventoryData, UserDataKeys.KorvuActiveSlots, UserDataKeys.NonPurchasedCardBacks,
            .. UserDataKeys.GetAllCollectionKeys(),
        ]));
        await Task.Run(() =>
        {
            foreach (var (key, text) in data)
                Store(key, text);
        });
        CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    /// <summary>Replaces the record of that key; an unknown one means nothing here.</summary>
    public void SetSeralizedData(string key, string data)
    {
        Store(key, data);
        if (key == UserDataKeys.NonPurchasedCardBacks)
            CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    void Store(string key, string data)
    {
        switch (key)
        {
            case UserDataKeys.CardInventoryData: userPlayfabInventoryCardData = RecordJson.Read<AllPlayfabCardInventoryData>(data); break;
            case UserDataKeys.UserDataKey: userCoreData = RecordJson.Read<UserCoreData>(data); break;
            case UserDataKeys.KorvuActiveSlots: userKorvuSlotsData = RecordJson.Read<KorvuSlotsPlayfabData>(data); break;
            case UserDataKeys.OwnedDecksKey: userDecksOwnedData = RecordJson.Read<UserDecksOwnedData>(data); break;
            case UserDataKeys.ChestData: UserTrackedChests = RecordJson.Read<AllTrackedChestData>(data); break;
            case UserDataKeys.QuestData: UserTrackedQuests = RecordJson.Read<AllTrackedQuestData>(data); break;
            case UserDataKeys.KorvuPowersOwnedDataKey: userKorvuPowerOwnedData = RecordJson.Read<AllKorvuPowers>(data); break;
            case UserDataKeys.NonPurchasedCardBacks: userNonePurchasedCardBacks = RecordJson.Read<UserNonePurchasedCardBacks>(data); break;
            case UserDataKeys.Korvu_1_2500_Data or UserDataKeys.Korvu_2501_5000_Data
                or UserDataKeys.Korvu_5001_7500_Data or UserDataKeys.Korvu_7501_10000_Data:
                userKorvuCollectionData[key] = RecordJson.Read<Dictionary<int, KavomariCharacterPlayfabData>>(data);
                break;
        }
    }

    public TrackedChests? GetTrackedChests(int korvuID) => UserTrackedChests.allKorvuChestsData.GetValueOrDefault(korvuID);

    public void RemoveKorvuChests(int korvuID) => UserTrackedChests.allKorvuChestsData.Remove(korvuID);

    /// <summary>Quests begin anew at the player's own midnight.</summary>
    public Task SetUserTimeZone() => ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.SetTimeZone,
        new PlayerTimeZoneDifference { timeDifference = -TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow) }, false);
}
