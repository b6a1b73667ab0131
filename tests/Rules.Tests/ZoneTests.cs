namespace Korvu.Rules.Tests;

public class ZoneTests
{
    readonly Battle battle = new();

    [Fact]
    public void A_zone_refuses_cards_that_do_not_fit_or_are_already_in_it()
    {
        var zone = new RuntimeZone { zoneType = GameZonesEnum.Board, maxCards = 2 };
        var events = new List<string>();
        zone.onZoneChanged += count => events.Add($"count {count}");
        zone.onCardAdded += card => events.Add($"added {card.instanceId}");
        RuntimeCard CreateCard(int id)
        {
            var card = new RuntimeCard(battle) { instanceId = id };
            card.OnCardMovedToBoard += _ => events.Add($"board {id}");
            return card;
        }

        Assert.True(zone.AddCard(CreateCard(1)));
        Assert.False(zone.AddCard(CreateCard(1)));
        Assert.True(zone.AddCardCreatedByEffect(CreateCard(2)));
        Assert.False(zone.AddCardCreatedByEffect(CreateCard(3)));
        Assert.Equal(["board 1", "count 1", "added 1", "board 2", "count 2", "added 2"], events);
        Assert.Equal(1, zone.cards[1].boardIndex);
    }

    [Fact]
    public void Sorting_closes_gaps_between_board_indexes()
    {
        var zone = new RuntimeZone { maxCards = 9 };
        foreach (var index in new[] { 5, 2, 2, 9 }) zone.cards.Add(new RuntimeCard(battle) { boardIndex = index });
        zone.SortBoardIndicies();
        Assert.Equal([2, 0, 1, 3], zone.cards.Select(card => card.boardIndex));
    }

    [Fact]
    public void Instance_ids_contain_the_owners_id_and_are_not_reused()
    {
        var (knownCard, unknownCard) = (new CardID(battle.DefineFighter(1, 1), false), new CardID(9999, false));
        var instanceIds = new[] { knownCard, unknownCard, knownCard }
            .Select(id => battle.Player.CreateRuntimeCard(id)?.instanceId);
        Assert.Equal([10, null, 12], instanceIds);
        Assert.Equal(
            ["PlayerInfo: CreateRuntimeCard() - Could not find card with cardID 9999 in card catalog."], battle.Log);
    }

    [Fact]
    public void Delayed_effects_happen_at_the_end_of_their_turn_in_the_order_of_creation()
    {
        var appliedDelays = new List<int>();
        foreach (var delay in new[] { 2, 1, 2 })
            battle.Player.AddEffect(new RuntimeEffect(0, AbilityEffect.DrawCards, delay,
                _ => appliedDelays.Add(delay)));
        battle.EndTurns(1);
        Assert.Equal([1], appliedDelays);
        battle.EndTurns(2);
        Assert.Equal([1, 2, 2], appliedDelays);
        Assert.Empty(battle.Player.RuntimeEffects);
    }
}
