/*
 * Names the shared records by the exact text of their keys. Renaming a constant affects only the
 * code, but changing its text makes it point to a different record, so the text must stay the same
 * wherever the data is written and read.
 */
namespace Korvu.Records.Backend;

/// <summary>The keys of data that is the same for all players.</summary>
public static class TitleDataKeys
{
    public const string ServiceStatusData = "ServiceStatusData";
    public const string ServiceStatusSettingsData = "ServiceStatusSettingsData";
    public const string SentryControllerData = "SentryControllerData";
    public const string CardCatalogPlayfabData = "CardCatalogPlayfabData";
    public const string ChestPlayfabData = "ChestPlayfabData";
    public const string XPData = "XPData";
    /// <summary>
    /// PlayfabDataClasses has a class of the same name; this is only the text of a key.
    /// </summary>
    public const string PackRewardData = "PackRewardData";
    public const string AnalyticsKeys = "AnalyticsKeys";

    // All keys below are currently unused.
    public const string KorvuWeightingsData = "KorvuWeightingsData";
    public const string QuestPlayfabData = "QuestPlayfabData";
    public const string BaseDisciplineData = "BaseDisciplineData";
    public const string CardCraftingData = "CardCraftingData";
    public const string LegendaryCardsData = "LegendaryCardsData";
    public const string CommunityMessageClientData = "CommunityMessageClientData";
}
