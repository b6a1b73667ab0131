/*
 * Compares the changes that BoardSnapshot reports with changes worked out from the cards
 * themselves. One test plays 200 seeded matches and compares attack and life after the actions;
 * the other arranges a lost keyword and two defeats by hand. Both rely on UpdateAndFindChanges
 * reporting what differs since its previous call, so the first call provides the baseline.
 */
using Korvu.Records.Content;
using Korvu.Rules.Simulation;

namespace Korvu.Board.Tests;

public sealed class BoardSnapshotTests
{
    static readonly Dictionary<int, PlayfabCardData> cardsById =
        GameTables.Shipped.CardRules.ToDictionary(static card => card.currentId);

    [Fact]
    public void Changes_of_attack_and_life_are_found_after_every_action()
    {
        var cards = CardList.FromContent();
        var checkedCardIds = new HashSet<int>();
        for (var seed = 0; seed < 200; seed++)
        {
            var (match, snapshot) = (new SimulatedMatch(cards, seed, Copies.RefereeOnly), new BoardSnapshot());
            // Stays null until the first action is done, as there is nothing to compare before
            // that.
            Dictionary<RuntimeCard, (int Attack, int Life)>? statsBefore = null;
            foreach (var action in match.PlayActionByAction())
            {
                // Has to run after the first action too, or the snapshot and statsBefore would
                // start from different states. A lookup returns an empty group for an unknown key,
                // so an unreported card sums to zero.
                var outcomesByInstanceId = snapshot.UpdateAndFindChanges(match.State)
                    .ToLookup(static outcome => outcome.target.instanceID);
                var statsAfter = match.State.players.SelectMany(static entry => entry.Value.board.cards)
                    .Where(static card => card.cardType == CardTypesEnum.Fighter)
                    .ToDictionary(static card => card, GetStats);
                foreach (var (card, (attack, life)) in statsBefore is null ? [] : statsAfter)
                {
                    // A fighter that was not on the board before is measured against its printed
                    // values. One printed as 2/3 that arrives as 3/3 must be reported with +1/0.
                    var oldStats = statsBefore!.TryGetValue(card, out var stats) ? stats : GetPrintedStats(card);
                    var outcomes = outcomesByInstanceId[card.instanceId]
                        .Where(outcome => outcome.target.cardID == card.cardId).ToList();
                    var actualChange = (attack - oldStats.Attack, life - oldStats.Life);
                    // Several outcomes may concern one card, so they are added up: +2 and -1 match
                    // an actual change of +1.
                    var foundChange =
                        (outcomes.Sum(static outcome => outcome.attack), outcomes.Sum(static outcome => outcome.life));
                    Assert.True(actualChange == foundChange,
                        $"Match {seed}, {action}: card {card.cardId.id} changed by {actualChange}, "
                        + $"but found was {foundChange}.");
                    checkedCardIds.Add(card.cardId.id);
                }
                statsBefore = statsAfter;
            }
        }
        // Makes sure that the matches brought enough different fighters to the board for the
        // comparison to mean something.
        Assert.True(checkedCardIds.Count > 300, $"{checkedCardIds.Count}");
    }

    [Fact]
    public void A_keyword_is_reported_as_lost_only_if_the_fighter_lost_it_before_its_defeat()
    {
        var (match, snapshot) =
            (new SimulatedMatch(CardList.FromContent(), seed: 1, Copies.RefereeOnly), new BoardSnapshot());
        var boards = match.State.players.Select(static entry => entry.Value.board).ToList();
        // Stepping by hand stops the match as soon as two cards are on the boards.
        using var actions = match.PlayActionByAction().GetEnumerator();
        while (boards.Sum(static board => board.cards.Count) < 2)
            actions.MoveNext();
        var fighters = boards.SelectMany(static board => board.cards).Take(2).ToList();
        foreach (var fighter in fighters)
            fighter.AddKeyword((int)CardPassivesEnum.Block, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        // Takes the baseline once both fighters have Block. Without it, the removal below could
        // not be seen as a loss.
        snapshot.UpdateAndFindChanges(match.State);
        fighters[0].RemoveKeyword(CardPassivesEnum.Block);
        foreach (var fighter in fighters)
            boards.Single(board => board.cards.Contains(fighter)).RemoveCard(fighter);
        // Sorted into the order of fighters: the first lost Block before it left, the second still
        // had it.
        Assert.Equal([1, 0], snapshot.UpdateAndFindChanges(match.State)
            .Where(static outcome => outcome.addOrRemove == AddOrRemove.Removed)
            .OrderBy(outcome => fighters.FindIndex(fighter => fighter.instanceId == outcome.target.instanceID))
            .Select(static outcome => outcome.LostKeywords.Length));
    }

    static (int Attack, int Life) GetStats(RuntimeCard card) => (card.attack.effectiveValue, card.life.effectiveValue);

    static (int Attack, int Life) GetPrintedStats(RuntimeCard card)
    {
        var stats = cardsById[card.cardId.id].stats;
        return (GetValue(CardStatsEnum.Attack), GetValue(CardStatsEnum.Life));

        int GetValue(CardStatsEnum id) => stats.Single(stat => stat.statId == (int)id).originalValue;
    }
}
