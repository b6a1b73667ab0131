/*
 * Converts the rows of ContentFiles into the record types that the game and the server work with.
 * The constructor does this once, in an order that matters: plain lists are taken over first, then
 * card types and sets are built, and cards, powers, masters and opponents follow because they look
 * things up in those. It reports no faults: a name or id that isn't found gives a default value or
 * leaves the card out, and ContentCheck is the place that tells designers about it. Shipped holds
 * one shared instance for the default folder.
 */
using Korvu.Records.Backend;
using Korvu.Records.Tables;
using Varnkit;

namespace Korvu.Records.Content;

/// <summary>The tables of the content folder as records that the game and the server use.</summary>
public class GameTables
{
    /// <summary>
    /// The files are read at the first use of Shipped, not at the start of the program. Threads
    /// that ask at the same time wait for one result. An exception from loading is kept and thrown
    /// again at later uses, without another attempt.
    /// </summary>
    static readonly Lazy<GameTables> shipped = new(() => new GameTables(new ContentFiles(ContentFiles.DefaultFolder)));

    public static GameTables Shipped => shipped.Value;

    public SO_CardTypesData_GSImported CardTypes { get; } = new();
    public SO_CardRarities_GSImported CardRarities { get; } = new();
    public SO_CardSets_GSImported CardSets { get; } = new();
    /// <summary>By the id of the card set. Each discipline has a card set with the same id.</summary>
    public Dictionary<int, CardSetLook> CardSetLooks { get; } = [];
    public SO_CardPassives_GSImported CardPassives { get; } = new();
    public SO_CardStats_GSImported CardStats { get; } = new();
    public SO_PlayerStats_GSImported PlayerStats { get; } = new();
    public SO_GameZone_GSImported GameZones { get; } = new();
    public SO_CardForging_GSImported CardForging { get; } = new();

    public List<PlayfabDataClasses.PlayfabCardData> CardRules { get; } = [];

    public Dictionary<int, CardPictureRow> CardPictures { get; } = [];

    /// <summary>The texts and icons of each card.</summary>
    public SO_CardData_GSImported CardData { get; } = new();

    /// <summary>The order in which the game adds cards when it completes a deck.</summary>
    public SO_CardPriorities_GSImported CardPriorities { get; } = new();

    public SO_KorvuWeights_GSImported KorvuLooks { get; } = new();
    public SO_KorvuTraitWeights_GSImported KorvuTraits { get; } = new();
    public SO_KorvPowers_GSImported KorvPowers { get; } = new();

    /// <summary>Each power with the traits that grant it.</summary>
    public SO_KorvPowerTraits_GSImported PowerTraits { get; } = new();

    public SO_Discipline_GSImported Disciplines { get; } = new();
    public SO_AIMaster_GSImporter Masters { get; } = new();

    /// <summary>The computer opponents for random matches. The masters are not among them.</summary>
    public KorvuAIDataList Opponents { get; } = new();

    public SO_CardBacks_GSImported CardBacks { get; } = new();
    public SO_QuestData_GSImported Quests { get; } = new();
    public SO_MatchMaking_GSImporter Matchmaking { get; } = new();
    public GameInteractionSettings MatchSettings { get; }

    public GameTables(ContentFiles files)
    {
        CardRarities.allCardRarities = GetValues(files.CardRarities);
        CardPassives.keywords = GetValues(files.Keywords);
        CardStats.definitionStats = GetValues(files.CardStats);
        PlayerStats.definitionStats = GetValues(files.PlayerStats);
        GameZones.gameZoneTypes = GetValues(files.GameZones);
        CardForging.cardForgingData = GetValues(files.CardForging);
        KorvuLooks.korvuLocalData = GetValues(files.KorvuLooks);
        Disciplines.allDisciplines = GetValues(files.Disciplines);
        CardBacks.allLocalCardBackData = GetValues(files.CardBacks);
        Matchmaking.allSO_MatchMaking_GSImporterLocalData = GetValues(files.Matchmaking);
        // Takes the first row, or default settings if the table is empty. SmallTablesCheck reports
        // any count of rows other than one.
        MatchSettings = files.MatchSettings.Select(row => row.Value).FirstOrDefault() ?? new();

        // Needs the card stats, so CardStats has to be filled before this line.
        CardTypes.allCardTypes = files.CardTypes.ConvertAll(row => row.Value.ToRecord(CardStats.definitionStats));
        CardSets.allCardSets = files.CardSets.ConvertAll(row => row.Value.ToRecord());
        // TryAdd keeps the first of two sets with the same id, where Add would throw.
        foreach (var (_, set) in files.CardSets)
            CardSetLooks.TryAdd(set.id, set.ToCardSetLook());
        // Has to come after the card types and sets, in which it looks up the type and set of a
        // card. Before them it would find nothing and skip the cards.
        AddCards(files.Cards);

        var traits = CardSets.allCardSets.FindAll(set => set.cardSetSimpleEnum == GameEnums.CardSetSimpleEnum.Trait);
        KorvuTraits.allKorvuTraitLocalData =
            traits.ConvertAll(trait => new KorvuTrait_LocalData { attributeTrait = trait.type, name = trait.name });
        // A name that no trait has gives 0. The search covers trait sets only, so the name of a
        // discipline gives 0 as well.
        int GetTraitId(string name) => traits.Find(trait => trait.name == name)?.currentId ?? 0;
        // Finds the name through the card set that shares the discipline's id, and gives an empty
        // string if there is none.
        string GetDisciplineName(int id) => CardSets.allCardSets.Find(set => set.currentId == id)?.name ?? "";

        // One row is split between two lists. ConvertAll keeps the order, so entries at the same
        // index belong to the same power.
        KorvPowers.playfabData = files.Powers.ConvertAll(row => row.Value.ToPlayfabData());
        KorvPowers.allLocalAbilities = files.Powers.ConvertAll(row => row.Value.ToLocalData());
        PowerTraits.allTraits = files.Powers.ConvertAll(row => row.Value.ToPowerWithTraits(GetTraitId));
        Masters.allLocalMasterData = files.Masters.ConvertAll(row => row.Value.ToMaster(GetTraitId));
        Opponents.korvuAIDataList = [.. files.Opponents.Select(row => row.Value.ToKorvuAIData(GetDisciplineName))];
        // Local and PlayFab data of a quest stand at the same index, as with the powers.
        Quests.allLocalQuestData = files.Quests.ConvertAll(row => row.Value.ToLocalData());
        Quests.allPlayfabQuestData = files.Quests.ConvertAll(row => row.Value.ToPlayfabData());
    }

    void AddCards(List<RowWithLineNumber<CardRow>> cards)
    {
        // The id of a card is its index here, so the length is the highest id plus 1: ids 3 and 7
        // give 8 places, and those without a card stay 0. Without cards, DefaultIfEmpty supplies a
        // 0 for Max, which would otherwise throw, and the array is empty.
        CardPriorities.cardPriorities = new int[cards.Select(row => row.Value.id + 1).DefaultIfEmpty().Max()];
        foreach (var (_, card) in cards)
        {
            var type = CardTypes.allCardTypes.Find(cardType => cardType.cardTypeEnum == card.type);
            var set = CardSets.allCardSets.Find(cardSet => cardSet.name == card.set);
            // ContentCheck reports cards of an unknown type or set.
            if (type is null || set is null || card.id < 0)
                continue;
            // Of two cards with the same id, both enter the two lists, while the picture and the
            // priority are those of the later one.
            CardRules.Add(card.ToCardRules(type, set));
            CardData.localCards.Add(card.ToLocalData());
            CardPictures[card.id] = card.picture;
            CardPriorities.cardPriorities[card.id] = card.priority;
        }
    }

    /// <summary>
    /// Drops the line numbers and keeps the order. The list is new, so adding or removing entries
    /// doesn't change the list in ContentFiles.
    /// </summary>
    static List<T> GetValues<T>(List<RowWithLineNumber<T>> rows) => rows.ConvertAll(row => row.Value);
}
