/*
 * Loads the server's JSON tables from the "server" folder once, in the constructor. The read
 * helpers collect the faults of these tables in one shared list, and the constructor throws them
 * together, so a single start shows them all. Status and CommunityMessage are created only after
 * that check, and they alone follow later changes to their files.
 */
using Korvu.Records.Calls;
using Korvu.Records.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Content;

/// <summary>The tables that only the server reads, such as prices, odds and rewards.</summary>
public sealed class ServerOnlyContent
{
    readonly string folder;
    readonly List<ContentFault> faults = [];

    public XPSystemData ExperienceRules { get; }
    public List<ChestRewardData> Chests { get; }

    /// <summary>Each table lists a chest type for every rank. Each victory of a player uses the next table.</summary>
    public List<ChestTablesData> ChestTypeTables { get; }

    public List<PackRewardData> Packs { get; }
    public List<CatalogueItem> Shop { get; }
    public List<DataVersions> Versions { get; }
    public ReloadedRow<ServerStatusData> Status { get; }
    public ReloadedRow<CommunityMessageClientData> CommunityMessage { get; }
    public NewPlayerData NewPlayer { get; }
    public List<RecoveryTexts> PasswordResetTexts { get; }

    public ServerOnlyContent(string contentFolder, ILogger log)
    {
        folder = Path.Combine(contentFolder, "server");
        ExperienceRules = ReadSingleRow<XPSystemData>("Experience");
        // The levels have a file of their own, which replaces whatever the row in "Experience"
        // held for them.
        ExperienceRules.xpSystemLevelInfo = ReadRows<XPSystemData.XPSystemDataItem>("Levels");
        Chests = ReadRows<ChestRewardData>("Chests");
        ChestTypeTables = ReadRows<ChestTablesData>("ChestTables");
        Packs = ReadRows<PackRewardData>("Packs");
        Shop = ReadRows<CatalogueItem>("Shop");
        Versions = ReadRows<DataVersions>("Versions");
        NewPlayer = ReadSingleRow<NewPlayerData>("NewPlayer");
        PasswordResetTexts = ReadRows<RecoveryTexts>("Recovery");
        // Must stay behind the last call of the read helpers, or the faults of later tables would
        // go unnoticed.
        if (faults.Count > 0)
            throw new InvalidDataException(string.Join(Environment.NewLine, faults));
        Status = new(contentFolder, "ServiceStatus", log);
        CommunityMessage = new(contentFolder, "CommunityMessage", log);
    }

    /// <summary>
    /// Only a table with exactly one row counts; none or several give a default object.
    /// </summary>
    T ReadSingleRow<T>(string tableName) where T : new() => ReadRows<T>(tableName) is [var row] ? row : new T();

    List<T> ReadRows<T>(string tableName) =>
        TableFile.Read<T>(Path.Combine(folder, $"{tableName}.json"), $"server/{tableName}.json", faults.Add)
            .ConvertAll(row => row.Value);
}
