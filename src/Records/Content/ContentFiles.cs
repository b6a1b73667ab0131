/*
 * Loads the tables of a content folder into lists whose rows remember their line, so that later
 * checks can point to it. The constructor does all the reading, in parallel, and the lists are set
 * only there. Mistakes found on the way don't go to the caller directly but gather in Faults,
 * which ContentCheck takes as the start of its report. GameTables turns the same lists into the
 * records of the game.
 */
using System.Collections.Concurrent;
using Korvu.Records.Backend;
using Korvu.Records.Tables;
using Varnkit;

namespace Korvu.Records.Content;

/// <summary>The rows of the game's tables as designers wrote them.</summary>
public class ContentFiles
{
    /// <summary>
    /// Without a repository folder, the content is expected in a folder beside the program.
    /// </summary>
    public static string DefaultFolder { get; } =
        RepositoryContentFolder ?? Path.Combine(AppContext.BaseDirectory, "content");

    public static bool UsesRepositoryFiles => RepositoryContentFolder is not null;

    /// <summary>Null in a published program.</summary>
    static string? RepositoryContentFolder => AppContext.GetData("Korvu.Content") as string;

    /// <summary>
    /// The parallel reads below report into this one collection, so it has to accept additions from
    /// several threads. It keeps no dependable order.
    /// </summary>
    readonly ConcurrentBag<ContentFault> faults = [];

    public string Folder { get; }
    public IEnumerable<ContentFault> Faults => faults;

    public List<RowWithLineNumber<CardRow>> Cards { get; private set; } = [];
    public List<RowWithLineNumber<CardSetRow>> CardSets { get; private set; } = [];
    public List<RowWithLineNumber<CardTypeRow>> CardTypes { get; private set; } = [];
    public List<RowWithLineNumber<CardRarity>> CardRarities { get; private set; } = [];
    public List<RowWithLineNumber<CardStat>> CardStats { get; private set; } = [];
    public List<RowWithLineNumber<Passive>> Keywords { get; private set; } = [];
    public List<RowWithLineNumber<PlayerStat>> PlayerStats { get; private set; } = [];
    public List<RowWithLineNumber<GameZoneType>> GameZones { get; private set; } = [];
    public List<RowWithLineNumber<PowerRow>> Powers { get; private set; } = [];
    public List<RowWithLineNumber<Korvu_Discipline>> Disciplines { get; private set; } = [];
    public List<RowWithLineNumber<MasterRow>> Masters { get; private set; } = [];
    public List<RowWithLineNumber<OpponentRow>> Opponents { get; private set; } = [];
    public List<RowWithLineNumber<LocalCardBackData>> CardBacks { get; private set; } = [];
    public List<RowWithLineNumber<QuestRow>> Quests { get; private set; } = [];
    public List<RowWithLineNumber<PlayfabDataClasses.CardForgingData>> CardForging { get; private set; } = [];
    public List<RowWithLineNumber<SO_MatchMaking_GSImporterLocalData>> Matchmaking { get; private set; } = [];
    public List<RowWithLineNumber<GameInteractionSettings>> MatchSettings { get; private set; } = [];
    public List<RowWithLineNumber<Korvu_LocalData>> KorvuLooks { get; private set; } = [];

    public ContentFiles(string folder)
    {
        // Has to be set before the reading starts, because ReadTable builds its paths from it on
        // other threads.
        Folder = folder;
        // Invoke returns only when all four actions have ended, so the lists are complete once the
        // constructor is done. No lock is needed, since a property is written by one action only;
        // a new table has to keep to this. An exception in an action reaches the caller inside an
        // AggregateException.
        Parallel.Invoke(
            () => Cards = ReadTable<CardRow>("Cards"),
            () => KorvuLooks = LooksFile.Read(Path.Combine(folder, "tables", "KorvuLooks.tsv"),
                "tables/KorvuLooks.tsv", faults.Add),
            () =>
            {
                CardSets = ReadTable<CardSetRow>("CardSets");
                CardTypes = ReadTable<CardTypeRow>("CardTypes");
                CardRarities = ReadTable<CardRarity>("CardRarities");
                CardStats = ReadTable<CardStat>("CardStats");
                Keywords = ReadTable<Passive>("Keywords");
                PlayerStats = ReadTable<PlayerStat>("PlayerStats");
                GameZones = ReadTable<GameZoneType>("GameZones");
                Powers = ReadTable<PowerRow>("Powers");
            },
            () =>
            {
                Disciplines = ReadTable<Korvu_Discipline>("Disciplines");
                Masters = ReadTable<MasterRow>("Masters");
                Opponents = ReadTable<OpponentRow>("Opponents");
                CardBacks = ReadTable<LocalCardBackData>("CardBacks");
                Quests = ReadTable<QuestRow>("Quests");
                CardForging = ReadTable<PlayfabDataClasses.CardForgingData>("CardForging");
                Matchmaking = ReadTable<SO_MatchMaking_GSImporterLocalData>("Matchmaking");
                MatchSettings = ReadTable<GameInteractionSettings>("MatchSettings");
            });
    }

    /// <summary>
    /// The full path is for opening the file, and the short name is for the faults. The short name
    /// always has forward slashes and the form that the checks use, so faults from reading and from
    /// checking sort together under one file name.
    /// </summary>
    List<RowWithLineNumber<T>> ReadTable<T>(string name) =>
        TableFile.Read<T>(Path.Combine(Folder, "tables", $"{name}.json"), $"tables/{name}.json", faults.Add);
}
