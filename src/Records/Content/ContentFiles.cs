using System.Collections.Concurrent;
using Korvu.Records.Backend;
using Korvu.Records.Tables;
using Varnkit;

namespace Korvu.Records.Content;

/// <summary>
/// The rows of every table as designers wrote them, and what is wrong with those that cannot be read.
/// </summary>
public class ContentFiles
{
    /// <summary>
    /// The content as it was written, for a program that was built beside it; a published one brings its own.
    /// </summary>
    public static string DefaultFolder { get; } = Written ?? Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Whether somebody may change it without building the program anew.</summary>
    public static bool IsBeingWritten => Written is not null;

    static string? Written => AppContext.GetData("Korvu.Content") as string;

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
