/*
 * Holds the player's records as properties and fills them from the server's JSON. FetchPlayerData
 * reads many records at once, and SetSeralizedData takes a single one. Both use
 * CreateRecordSetter, which splits the work in two: parsing, which can run on a worker thread, and
 * setting the property, which belongs on the main thread. A read replaces whole objects, so code
 * that keeps a reference to an old one no longer sees the current data.
 */
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Backend;

/// <summary>The game's local copy of the player's data. Sends changes to the server.</summary>
public sealed partial class UserPlayerHolder
{
    public PlayerTimeZoneDifference UserTimeZoneDifference { get; set; } = new();

    public AllTrackedChestData UserTrackedChests { get; set; } = new();

    public AllTrackedQuestData UserTrackedQuests { get; set; } = new();

    public AllPlayfabCardInventoryData userPlayfabInventoryCardData { get; set; } = new();

    public UserDecksOwnedData userDecksOwnedData { get; set; } = new();

    public UserCoreData userCoreData { get; set; } = new();

    public AllKorvuPowers userKorvuPowerOwnedData { get; set; } = new();

    /// <summary>
    /// The server stores the player's Korvu in several records. The outer key is the record's key from
    /// <see cref="UserDataKeys.GetKorvuDataSlot"/>, and the inner key is the id of the Korvu.
    /// </summary>
    public Dictionary<string, Dictionary<int, KavomariCharacterPlayfabData>> userKorvuCollectionData { get; set; } = [];

    public KorvuSlotsPlayfabData userKorvuSlotsData { get; set; } = new();

    public UserNonePurchasedCardBacks userNonePurchasedCardBacks { get; set; } = new();

    public async Task FetchPlayerData()
    {
        var recordSetters = await ServerService.Server.DataChangeTracker.ReadLatest(async () =>
        {
            // Quests are not named here, because GetQuestData reads them through a server
            // function.
            var data = await PlayFabServerAdapter.CallAsync(new GetPlayerData(
            [
                UserDataKeys.OwnedDecksKey, UserDataKeys.UserDataKey,
                UserDataKeys.KorvuPowersOwnedDataKey, UserDataKeys.ChestData,
                UserDataKeys.CardInventoryData, UserDataKeys.KorvuActiveSlots, UserDataKeys.NonPurchasedCardBacks,
                .. UserDataKeys.GetAllCollectionKeys(),
            ]));
            // Parses on a worker thread so that large records do not hold up the frame. ToList
            // forces the parsing to happen there, since Select alone would delay it until the loop
            // below. If a record fails to parse, the exception comes before a property is set, so
            // the old data stays whole.
            return await Task.Run(() => data.Select(record => CreateRecordSetter(record.Key, record.Value)).ToList());
        });
        foreach (var setRecord in recordSetters)
            setRecord();
        // Raised after the loop, so subscribers see the new records together.
        CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    public void SetSeralizedData(string key, string data)
    {
        var setRecord = CreateRecordSetter(key, data);
        setRecord();
        if (key == UserDataKeys.NonPurchasedCardBacks)
            CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
    }

    /// <summary>
    /// Parses a record. The returned action sets the property for the record, and must run on the main thread.
    /// </summary>
    Action CreateRecordSetter(string key, string data)
    {
        // An unknown key gets an action that does nothing, so an extra record does not stop the
        // others. The four Korvu keys share one property, and each replaces its own entry in the
        // outer dictionary.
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

        Action Parse<T>(Action<T> setProperty)
        {
            var record = RecordJson.Read<T>(data);
            return () => setProperty(record);
        }
    }

    public TrackedChests? GetTrackedChests(int korvuID) =>
        UserTrackedChests.allKorvuChestsData.GetValueOrDefault(korvuID);

    /// <summary>
    /// Changes the local copy and does not tell the server.
    /// </summary>
    public void RemoveKorvuChests(int korvuID) => UserTrackedChests.allKorvuChestsData.Remove(korvuID);

    public Task SetUserTimeZone()
    {
        // The sign is reversed: on a device two hours ahead of UTC the offset is +2 hours, and
        // this sends -2 hours. Taking the offset for the current moment includes daylight saving
        // time.
        var utcMinusLocalTime = -TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow);
        return ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.SetTimeZone,
            new PlayerTimeZoneDifference { timeDifference = utcMinusLocalTime }, _generatePlayStreamEvent: false);
    }
}
