using Korvu.Game.Battle.Match;
using Korvu.Records;
using Korvu.Records.Content;
using Quorvell.GameFramework;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Game.Tests.Battle;

/// <summary>An account with a deck, and a computer opponent with another one.</summary>
[TestService]
public sealed class Rookie : IMatchAccount, IServiceStandard
{
    readonly Dictionary<GameEnums.QuestTrackedStat, int> quests = [];

    public string DisplayName { get; set; } = "Rookie#1";

    public Deck? CurrentPlayerDeck { get; set; } = DeckOf(0);

    public Deck? aiDeck { get; set; } = DeckOf(1);

    public List<EndMatchRequestData> Reports { get; } = [];

    public int Flags { get; private set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    public int Count(GameEnums.QuestTrackedStat statistic) => quests.GetValueOrDefault(statistic);

    public void UpdateQuestData(GameEnums.QuestTrackedStat trackedValue, int amount) => quests[trackedValue] = Count(trackedValue) + amount;

    public void FlagBehaviour() => Flags++;

    public Task EndMatchResults(EndMatchRequestData request)
    {
        Reports.Add(request);
        return Task.CompletedTask;
    }

    /// <summary>The deck that a master of the game plays.</summary>
    public static Deck DeckOf(int master)
    {
        var row = GameTables.Shipped.Masters.allLocalMasterData[master];
        return new Deck(korvuID(master), row.deckCardIds.Select(id => new CardID(id, false))) { kavomariPower = row.korvuPowerId };
    }

    static int korvuID(int master) => GameTables.Shipped.KorvuLooks.korvuLocalData[master].id;
}
