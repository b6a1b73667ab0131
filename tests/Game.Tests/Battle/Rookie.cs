using Korvu.Game.Battle.Match;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.Battle;

/// <summary>An account with one deck, and a computer opponent with another.</summary>
[TestService]
public sealed class Rookie : IMatchAccount, IServiceStandard
{
    readonly Dictionary<GameEnums.QuestTrackedStat, int> quests = [];

    public string DisplayName { get; set; } = "Rookie#1";

    public Deck? CurrentPlayerDeck { get; set; } = LegalDeck(0);

    public Deck? aiDeck { get; set; } = DeckOf(1);

    public List<EndMatchRequestData> Reports { get; } = [];

    public int Flags { get; private set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    public int Count(GameEnums.QuestTrackedStat statistic) => quests.GetValueOrDefault(statistic);

    public void UpdateQuestData(GameEnums.QuestTrackedStat trackedValue, int amount) =>
        quests[trackedValue] = Count(trackedValue) + amount;

    public void FlagBehaviour() => Flags++;

    public Task<bool?> EndMatchResults(EndMatchRequestData request)
    {
        Reports.Add(request);
        return Task.FromResult<bool?>(true);
    }

    /// <summary>The deck of one of the game's masters.</summary>
    public static Deck DeckOf(int master)
    {
        var row = GameTables.Shipped.Masters.allLocalMasterData[master];
        return new Deck(korvuID(master),
            row.deckCardIds.Select(id => new CardID(id, false)))
        { kavomariPower = row.korvuPowerId };
    }

    /// <summary>
    /// A deck that this creature may use against other players, with cards of its traits and its discipline.
    /// </summary>
    public static Deck LegalDeck(int creature)
    {
        var tables = GameTables.Shipped;
        var look = tables.KorvuLooks.korvuLocalData[creature];
        var sets = look.GetTraitNames()
            .Select(trait => tables.CardSets.allCardSets.First(set => set.name == trait).currentId)
            .Append(look.disciplineID).ToHashSet();
        return new Deck(look.id, tables.CardCatalogue.Where(card => sets.Contains(card.cardSetID))
            .SelectMany(card => Enumerable.Repeat(new CardID(card.currentId, false), card.maxCopies))
            .Take(tables.MatchSettings.MaxNumCardsInDeck))
        { kavomariPower = 1 };
    }

    static int korvuID(int master) => GameTables.Shipped.KorvuLooks.korvuLocalData[master].id;
}
