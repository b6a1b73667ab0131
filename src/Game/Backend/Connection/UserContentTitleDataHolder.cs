/*
 * Fetches shared settings and tables from the server in one call and keeps them as parsed objects.
 * FetchContentData requests the keys and passes each returned entry to SetSeralizedData, which
 * parses the text and replaces the matching member. Members start as empty objects, so they can be
 * read before the first fetch without being null.
 */
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Backend;

/// <summary>Settings and tables from the server that are the same for all players.</summary>
public sealed class UserContentTitleDataHolder
{
    public SentryTitleData sentrySettingsData = new();
    public ServerStatusData serverStatusData = new();
    public ServerStatusSettingsData serverStatusSettingsData = new();

    public List<PlayfabCardData> playfabCatalogCardDataList { get; set; } = [];

    public ChestPlayfabLookupData playfabChestData { get; set; } = new();

    public XPSystemData playfabXPSystemData { get; set; } = new();

    public List<PackRewardData> playfabPackRewardData { get; set; } = [];

    public AnalyticsKeysData analyticsKeysData { get; set; } = new();

    /// <summary>
    /// Await this before relying on the members: they are replaced one by one on a worker thread,
    /// so meanwhile some are new and others old. A failed call throws before any member changes.
    /// </summary>
    public async Task FetchContentData()
    {
        // A new table needs its key in this list and a case in SetSeralizedData.
        var data = await PlayFabServerAdapter.CallAsync(new GetTitleData(
        [
            TitleDataKeys.ServiceStatusData, TitleDataKeys.ServiceStatusSettingsData,
            TitleDataKeys.SentryControllerData, TitleDataKeys.CardCatalogPlayfabData, TitleDataKeys.ChestPlayfabData,
            TitleDataKeys.XPData, TitleDataKeys.PackRewardData, TitleDataKeys.AnalyticsKeys,
        ]));
        // On the main thread, parsing all cards would delay a frame.
        await Task.Run(() =>
        {
            // If one text cannot be parsed, the exception ends the loop and reaches the caller;
            // members already replaced keep their new values.
            foreach (var (key, value) in data)
                SetSeralizedData(key, value);
        });
    }

    /// <summary>
    /// Null and unknown keys are ignored. A key that the server leaves out never gets here, so its
    /// member keeps the earlier value.
    /// </summary>
    public void SetSeralizedData(string? key, string data)
    {
        switch (key)
        {
            case TitleDataKeys.SentryControllerData:
                sentrySettingsData = RecordJson.Read<SentryTitleData>(data);
                break;
            case TitleDataKeys.ServiceStatusData:
                serverStatusData = RecordJson.Read<ServerStatusData>(data);
                break;
            case TitleDataKeys.ServiceStatusSettingsData:
                serverStatusSettingsData = RecordJson.Read<ServerStatusSettingsData>(data);
                break;
            case TitleDataKeys.CardCatalogPlayfabData:
                // The list is replaced, not refilled, so code that kept a reference to the old one
                // does not see the new cards.
                playfabCatalogCardDataList = RecordJson.Read<List<PlayfabCardData>>(data);
                break;
            case TitleDataKeys.ChestPlayfabData:
                playfabChestData = RecordJson.Read<ChestPlayfabLookupData>(data);
                break;
            case TitleDataKeys.XPData:
                playfabXPSystemData = RecordJson.Read<XPSystemData>(data);
                break;
            case TitleDataKeys.PackRewardData:
                playfabPackRewardData = RecordJson.Read<List<PackRewardData>>(data);
                break;
            case TitleDataKeys.AnalyticsKeys:
                analyticsKeysData = RecordJson.Read<AnalyticsKeysData>(data);
                break;
        }
    }
}
