using System.Collections.Concurrent;
using Korvu.Records.Backend;
using Korvu.Records.Tables;
using Varnkit;

namespace Korvu.Records.Content;

/// <summary>The rows of all tables as designers wrote them, and the errors in rows that cannot be read.</summary>
public class ContentFiles
{
    /// <summary>
    /// The folder from which this program reads its content: the source files if it was built beside them, otherwise
    /// its own copy.
    /// </summary>
    public static string DefaultFolder { get; } = SourceFolder ?? Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// Whether the content is read from the source files. Designers can then change it without a new build.
    /// </summary>
    public static bool ReadsSource => SourceFolder is not null;

    static string? SourceFolder => AppContext.GetData("Korvu.Content") as string;

    readonly ConcurrentBag<ContentFault> faults = [];

    public string Folder { get; }
    public IEnumerable<ContentFault> Faults => faults;

    public List<Row<CardRow>> Cards { get; private set; } = [];
    public List<Row<CardSetRow>> CardSets { get; private set; } = [];
    public List<Row<CardTypeRow>> CardTypes { get; private set; } = [];
    public List<Row<CardRarity>> CardRarities { get; private set; } = [];
    public List<Row<CardStat>> CardStats { get; private set; } = [];
    public List<Row<Passive>> Keywords { get; private set; } = [];
    public List<Row<PlayerStat>> PlayerStats { get; private set; } = [];
    public List<Row<GameZoneType>> GameZones { get; private set; } = [];
    public List<Row<PowerRow>> Powers { get; private set; } = [];
    public List<Row<Korvu_Discipline>> Disciplines { get; private set; } = [];
    public List<Row<MasterRow>> Masters { get; private set; } = [];
    public List<Row<OpponentRow>> Opponents { get; private set; } = [];
    public List<Row<LocalCardBackData>> CardBacks { get; private set; } = [];
    public List<Row<QuestRow>> Quests { get; private set; } = [];
    public List<Row<PlayfabDataClasses.CardForgingData>> CardForging { get; private set; } = [];
    public List<Row<SO_MatchMaking_GSImporterLocalData>> Matchmaking { get; private set; } = [];
    public List<Row<GameInteractionSettings>> MatchSettings { get; private set; } = [];
    public List<Row<Korvu_LocalData>> KorvuLooks { get; private set; } = [];

    public ContentFiles(string folder)
    {
        Folder = folder;
        Parallel.Invoke(
            () => Cards = Table<CardRow>("Cards"),
            () => KorvuLooks = LooksFile.Read(Path.Combine(folder, "tables", "KorvuLooks.tsv"),
                "tables/KorvuLooks.tsv", faults.Add),
            () =>
            {
                CardSets = Table<CardSetRow>("CardSets");
                CardTypes = Table<CardTypeRow>("CardTypes");
                CardRarities = Table<CardRarity>("CardRarities");
                CardStats = Table<CardStat>("CardStats");
                Keywords = Table<Passive>("Keywords");
                PlayerStats = Table<PlayerStat>("PlayerStats");
                GameZones = Table<GameZoneType>("GameZones");
                Powers = Table<PowerRow>("Powers");
            },
            () =>
            {
                Disciplines = Table<Korvu_Discipline>("Disciplines");
                Masters = Table<MasterRow>("Masters");
                Opponents = Table<OpponentRow>("Opponents");
                CardBacks = Table<LocalCardBackData>("CardBacks");
                Quests = Table<QuestRow>("Quests");
                CardForging = Table<PlayfabDataClasses.CardForgingData>("CardForging");
                Matchmaking = Table<SO_MatchMaking_GSImporterLocalData>("Matchmaking");
                MatchSettings = Table<GameInteractionSettings>("MatchSettings");
            });
    }

    List<Row<T>> Table<T>(string name) =>
        TableFile.Read<T>(Path.Combine(Folder, "tables", $"{name}.json"), $"tables/{name}.json", faults.Add);
}
