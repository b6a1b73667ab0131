/*
 * Checks the changes that TableSnapshot reports while simulated matches run step by step. Both
 * tests rely on FindChanges reporting what is different since its previous call on the same
 * snapshot, so the moments at which it is called decide what a result contains. The first test
 * adds up the listed attack and life and compares them with the stats read from the board. The
 * second edits a board directly and checks which lost keywords are told for fighters that have
 * left it.
 */
using Korvu.Records.Content;
using Korvu.Rules.Simulation;

namespace Korvu.Board.Tests;

public sealed class TableSnapshotTests
{
    static readonly Dictionary<int, PlayfabCardData> catalogue =
        GameTables.Shipped.CardCatalogue.ToDictionary(static card => card.currentId);

    /// <summary>
    /// After each action of many random matches, the listed outcomes must explain all changes of the fighters' stats.
    /// For new fighters, they contain the differences from the printed stats.
    /// </summary>
    [Fact]
    public void The_history_contains_all_changes_of_fighters()
    {
        var cards = CardList.FromContent();
        var played = new HashSet<int>();
        for (var seed = 0; seed < 200; seed++)
        {
            var (match, snapshot) = (new SimulatedMatch(cards, seed, Copies.RefereeOnly), new TableSnapshot());
            // Null only until the first step has been seen. That step has nothing to be compared
            // with, but it still calls FindChanges, which gives the snapshot its starting point.
            Dictionary<RuntimeCard, (int Attack, int Life)>? before = null;
            foreach (var action in match.PlaySteps())
            {
                var outcomesByFighter = snapshot.FindChanges(match.State)
                    .ToLookup(static outcome => outcome.target.instanceID);
                var now = match.State.players.SelectMany(static entry => entry.Value.board.cards)
                    .Where(static card => card.cardType == CardTypesEnum.Fighter)
                    .ToDictionary(static card => card, GetStats);
                foreach (var (card, (attack, life)) in before is null ? [] : now)
                {
                    // A fighter that was not on the board at the previous step is measured from
                    // its printed stats. One printed as 2/3 that arrives as 3/3 needs outcomes
                    // that add up to (1, 0).
                    var old = before!.TryGetValue(card, out var numbers) ? numbers : GetPrintedStats(card);
                    // The lookup uses the instance id alone, so outcomes that name another card
                    // under the same id are left out here.
                    var outcomes = outcomesByFighter[card.instanceId]
                        .Where(outcome => outcome.target.cardID == card.cardId).ToList();
                    var actual = (attack - old.Attack, life - old.Life);
                    var listed =
                        (outcomes.Sum(static outcome => outcome.attack), outcomes.Sum(static outcome => outcome.life));
                    Assert.True(actual == listed,
                        $"Match {seed}, {action}: card {card.cardId.id} changed by {actual}, but listed is {listed}.");
                    played.Add(card.cardId.id);
                }
                before = now;
            }
        }
        // Guards against a test that passes because it saw too little: more than 300 different
        // card ids must have been compared.
        Assert.True(played.Count > 300, $"{played.Count}");
    }

    [Fact]
    public void A_block_is_listed_even_if_its_owner_was_defeated_afterwards()
    {
        var (match, snapshot) =
            (new SimulatedMatch(CardList.FromContent(), seed: 1, Copies.RefereeOnly), new TableSnapshot());
        var zones = match.State.players.Select(static entry => entry.Value.board).ToList();
        using var steps = match.PlaySteps().GetEnumerator();
        while (zones.Sum(static zone => zone.cards.Count) < 2)
            steps.MoveNext();
        var fighters = zones.SelectMany(static zone => zone.cards).Take(2).ToList();
        foreach (var fighter in fighters)
            fighter.AddKeyword((int)CardPassivesEnum.Block, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        // The result is not needed. The call makes the snapshot know both Blocks, so that the
        // later call can tell which one was lost.
        snapshot.FindChanges(match.State);
        // One fighter loses its Block before it is defeated.
        fighters[0].RemoveKeyword(CardPassivesEnum.Block);
        foreach (var fighter in fighters)
            zones.Single(zone => zone.cards.Contains(fighter)).RemoveCard(fighter);
        // The first fighter lost its Block before it left, so one lost keyword is told. The second
        // still had its Block when it was removed, so none is. Sorting by position in the list of
        // fighters makes the order of the removals irrelevant.
        Assert.Equal([1, 0], snapshot.FindChanges(match.State).Where(static told => told.cardChange == CardChange.Removed)
            .OrderBy(told => fighters.FindIndex(fighter => fighter.instanceId == told.target.instanceID))
            .Select(static told => told.LostKeywords.Length));
    }

    static (int Attack, int Life) GetStats(RuntimeCard card) => (card.attack.effectiveValue, card.life.effectiveValue);

    static (int Attack, int Life) GetPrintedStats(RuntimeCard card)
    {
        var stats = catalogue[card.cardId.id].stats;
        return (Of(CardStatsEnum.Attack), Of(CardStatsEnum.Life));

        int Of(CardStatsEnum number) => stats.Single(stat => stat.statId == (int)number).originalValue;
    }
}
