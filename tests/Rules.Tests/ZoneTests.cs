/*
 * Checks the bookkeeping around cards: how a zone accepts and orders them, how they get their
 * instance ids and when delayed effects of a player apply. The zone tests build a RuntimeZone by
 * hand and use the battle just to construct cards, while the others go through the battle's
 * players.
 */
namespace Korvu.Rules.Tests;

public class ZoneTests
{
    readonly Battle battle = new();

    [Fact]
    public void A_zone_silently_refuses_duplicates_and_cards_above_its_limit()
    {
        var zone = new RuntimeZone { zoneType = GameZonesEnum.Board, maxCards = 2 };
        var events = new List<string>();
        zone.onZoneChanged += count => events.Add($"count {count}");
        zone.onCardAdded += card => events.Add($"card {card.instanceId} added");
        RuntimeCard CreateCard(int instanceId)
        {
            var card = new RuntimeCard(battle) { instanceId = instanceId };
            card.OnCardMovedToBoard += _ => events.Add($"card {instanceId} on board");
            return card;
        }

        Assert.True(zone.AddCard(CreateCard(1)));
        // This is a new object with the id of the first card, so the zone recognises duplicates by
        // instanceId and not by reference.
        Assert.False(zone.AddCard(CreateCard(1)));
        Assert.True(zone.AddCardCreatedByEffect(CreateCard(2)));
        Assert.False(zone.AddCardCreatedByEffect(CreateCard(3)));
        // The card itself is told first, then the new count is announced and then the added card.
        // The two refused cards leave no trace in the list, so a caller learns of a refusal from
        // the return value.
        Assert.Equal(
            ["card 1 on board", "count 1", "card 1 added", "card 2 on board", "count 2", "card 2 added"], events);
    }

    [Fact]
    public void A_card_created_by_an_effect_is_placed_after_the_others()
    {
        var zone = new RuntimeZone { zoneType = GameZonesEnum.Board, maxCards = 2 };
        zone.AddCard(new RuntimeCard(battle) { instanceId = 1 });
        zone.AddCardCreatedByEffect(new RuntimeCard(battle) { instanceId = 2 });
        Assert.Equal(1, zone.cards[1].boardIndex);
    }

    [Fact]
    public void Board_indexes_become_consecutive_and_keep_their_order()
    {
        var zone = new RuntimeZone { maxCards = 9 };
        foreach (var index in new[] { 5, 2, 2, 9 }) zone.cards.Add(new RuntimeCard(battle) { boardIndex = index });
        zone.SortBoardIndicies();
        // The list keeps its order and just the indexes change. The two cards with 2 become 0 and
        // 1 in list order, 5 becomes 2 and 9 becomes 3.
        Assert.Equal([2, 0, 1, 3], zone.cards.Select(card => card.boardIndex));
    }

    [Fact]
    public void An_instance_id_is_the_owners_id_followed_by_a_running_number()
    {
        var cardId = new CardID(battle.DefineFighter(attack: 1, life: 1), _isGold: false);
        // The running number starts at 0 for each player: owner 1 gives 10 and then 11, and owner
        // 2 starts at 20.
        Assert.Equal(10, battle.Player.CreateRuntimeCard(cardId)!.instanceId);
        Assert.Equal(11, battle.Player.CreateRuntimeCard(cardId)!.instanceId);
        Assert.Equal(20, battle.Opponent.CreateRuntimeCard(cardId)!.instanceId);
    }

    [Fact]
    public void An_unknown_card_is_not_created_but_uses_up_an_instance_id()
    {
        // The failed attempt takes the number 10, so the next card gets 11.
        Assert.Null(battle.Player.CreateRuntimeCard(new CardID(9999, _isGold: false)));
        Assert.Equal(
            ["PlayerInfo: CreateRuntimeCard() - Could not find card with cardID 9999 in card catalog."], battle.Log);
        var knownCardId = new CardID(battle.DefineFighter(attack: 1, life: 1), _isGold: false);
        Assert.Equal(11, battle.Player.CreateRuntimeCard(knownCardId)!.instanceId);
    }

    [Fact]
    public void Delayed_effects_that_are_due_together_apply_in_the_order_they_were_added()
    {
        var appliedEffects = new List<string>();
        AddEffect("late 1", turns: 2);
        // This effect sits between the two later ones, so applying and removing it first must not
        // disturb their order.
        AddEffect("early", turns: 1);
        AddEffect("late 2", turns: 2);
        battle.EndTurns(1);
        Assert.Equal(["early"], appliedEffects);
        battle.EndTurns(1);
        Assert.Equal(["early", "late 1", "late 2"], appliedEffects);
        Assert.Empty(battle.Player.RuntimeEffects);

        void AddEffect(string name, int turns) =>
            battle.Player.AddEffect(new RuntimeEffect(id: 0, AbilityEffect.DrawCards, delay: turns,
                _ => appliedEffects.Add(name)));
    }
}
