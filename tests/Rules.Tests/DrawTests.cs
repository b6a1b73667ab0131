/*
 * Checks what happens when cards are drawn: damage from an empty deck, a full hand, OnDraw
 * abilities and the wait for the referee. Most tests fill the deck with AddToDeck, call Draw and
 * compare zones, stats or the lines in battle.Log. A Battle created with the defaults draws at
 * once, whereas one with isReferee set to false stands for a device, which waits until draws are
 * reported to it.
 */
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class DrawTests
{
    readonly Battle battle = new();

    /// <summary>
    /// Cards are drawn in the order in which they are added, which the test with a plain card and
    /// an ability card relies on.
    /// </summary>
    void AddToDeck(int cardId) => battle.Player.CreateCardAndAddToDeck(new CardID(cardId, _isGold: false));

    void Draw(int count) => battle.Solver.DrawCards(battle.Player.photonID, count, targetInfo: null);

    /// <summary>
    /// The fighter gains Attack when it is drawn and, once it is on the board, whenever its player draws a card.
    /// </summary>
    int DefineFighterThatGainsAttackOnDraw() => battle.DefineFighter(attack: 1, life: 1, Ability(
        TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Self, (AbilityKeywords.Attack, 1)));

    [Fact]
    public void Draws_from_an_empty_deck_deal_growing_damage_to_armour_and_Life()
    {
        // The damage grows by 1 with each draw from the empty deck: 1 + 2 + 3 = 6.
        Draw(3);
        Assert.Equal(30 - 6, battle.Player.Life());

        battle.Player.armor.AddModifier(
            new StatModifier(2, StatModifier.PERMANENT, delay: 0, fromAura: false), invokeUpdate: true);
        Draw(1);
        // The fourth draw deals 4 damage. The armour takes 2 of it, and the other 2 lower Life
        // from 24 to 22.
        Assert.Equal((22, 0), (battle.Player.Life(), battle.Player.Armor()));
        Assert.Equal(["1 fatigue 1", "1 fatigue 2", "1 fatigue 3", "1 fatigue 4"], battle.Log);
    }

    [Fact]
    public void Cards_that_are_drawn_into_a_full_hand_are_discarded()
    {
        var id = battle.DefineFighter(1, 1);
        // One card more than the 10 that fit into a hand, so the last one drawn goes to the
        // graveyard.
        for (var i = 0; i < 11; i++) AddToDeck(id);
        Draw(11);
        Assert.Equal((10, 1),
            (battle.Player.Cards(GameZonesEnum.Hand).Count, battle.Player.Cards(GameZonesEnum.Graveyard).Count));
        Assert.Equal([$"1 drew {id}", $"1 drew {id} burned"], battle.Log[^2..]);
    }

    [Fact]
    public void An_OnDraw_ability_hits_an_opposing_fighter_when_its_card_is_drawn()
    {
        var plainCardId = battle.DefineFighter(1, 1);
        var cardWithAbilityId = battle.DefineFighter(1, 1,
            Ability(
                TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Enemy, (AbilityKeywords.Life, -1)));
        var target = battle.PlayFighter(battle.Opponent, attack: 1, life: 3);
        AddToDeck(plainCardId);
        AddToDeck(cardWithAbilityId);
        Draw(2);
        // No target is passed to the draw, so the ability has to find one itself, and the log line
        // names it. The single opposing fighter is the only choice and falls from 3 to 2 Life.
        Assert.Equal(
            [$"1 drew {plainCardId}", $"1 drew {cardWithAbilityId} at {target.cardId.id}"], battle.Log);
        Assert.Equal(2, target.Life());
    }

    [Fact]
    public void A_fighter_without_a_Life_stat_ignores_a_draw_but_the_fighter_beside_it_reacts()
    {
        var reactingCardId = DefineFighterThatGainsAttackOnDraw();
        var cardWithoutLife = battle.Play(battle.Player, reactingCardId);
        var cardWithLife = battle.Play(battle.Player, reactingCardId);
        // Removed after both fighters are in play. The fighter without Life comes first on the
        // board, so an error or an early stop at it would also keep the second one from gaining
        // its Attack.
        cardWithoutLife.stats.Remove((int)CardStatsEnum.Life);
        AddToDeck(battle.DefineFighter(1, 1));
        Draw(1);
        Assert.Equal((1, 2), (cardWithoutLife.Attack(), cardWithLife.Attack()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_drawn_card_can_strengthen_itself_with_or_without_an_opposing_fighter(bool hasOpponentFighter)
    {
        // The ability targets its own card, so the result must be 1 + 1 = 2 Attack whether or not
        // there is an opposing fighter to pick.
        if (hasOpponentFighter) battle.PlayFighter(battle.Opponent, attack: 1, life: 3);
        AddToDeck(DefineFighterThatGainsAttackOnDraw());
        Draw(1);
        Assert.Equal(2, battle.Player.Cards(GameZonesEnum.Hand)[0].Attack());
    }

    [Fact]
    public void Discarding_the_hand_spares_a_card_that_the_same_spell_draws()
    {
        AddToDeck(battle.DefineFighter(1, 1));
        // The abilities run in the listed order, and the hand is otherwise empty. The one card
        // left is therefore the one that the first ability drew.
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Spell, 0, 0,
            Ability(
                TriggerTypes.OnPlay, AbilityEffect.DrawCards, EffectTarget.Hero_Player, (AbilityKeywords.Amount, 1)),
            Ability(TriggerTypes.OnPlay, AbilityEffect.DiscardAllCards, EffectTarget.Hero_Player)));
        Assert.Single(battle.Player.Cards(GameZonesEnum.Hand));
    }

    [Fact]
    public void An_exception_after_a_draw_does_not_stop_later_draws()
    {
        for (var i = 0; i < 3; i++) AddToDeck(battle.DefineFighter(1, 1));
        var shouldFail = true;
        // The handler throws in the middle of the first draw. It stays subscribed, so shouldFail
        // has to be cleared before the later draws.
        battle.Player.hand.onZoneChanged += _ => { if (shouldFail) throw new InvalidOperationException(); };
        Assert.Throws<InvalidOperationException>(() => Draw(1));

        shouldFail = false;
        Draw(2);
        // One card from the draw that failed and two from the later draw: the exception neither
        // loses the first card nor blocks the next ones.
        Assert.Equal(3, battle.Player.Cards(GameZonesEnum.Hand).Count);
    }

    [Fact]
    public void A_device_draws_no_cards_before_the_referee_reports_them()
    {
        var device = new Battle(isReferee: false);
        device.Solver.DrawCards(device.Player.photonID, 1, targetInfo: null);
        // The deck is empty, so a draw would cost Life.
        Assert.Equal(30, device.Player.Life());
        Assert.Empty(device.Log);
    }

    [Fact]
    public void A_device_stops_waiting_for_a_draw_when_a_turn_starts()
    {
        var device = new Battle(isReferee: false);
        device.Solver.DrawCards(device.Player.photonID, 1, targetInfo: null);
        // Shows that the device is really waiting; without this, the final check could pass even
        // if the draw had never been outstanding.
        Assert.False(device.Solver.TryFinishDelayedActions());
        device.Solver.OnTurnStarted(device.Player.photonID);
        Assert.True(device.Solver.TryFinishDelayedActions());
    }

    [Fact]
    public void A_delayed_draw_from_one_turn_does_not_change_the_random_numbers_of_the_next_turn()
    {
        // Both devices must begin with the same random state, or the comparison at the end would
        // say nothing.
        var (device, deviceWithoutDraw) = (new Battle(isReferee: false), new Battle(isReferee: false));
        // The reported draw takes a random number when it runs, so running it after the new turn
        // has set up its numbers would make the two states differ.
        device.Solver.AddReportedDraw(() => device.Solver.GetRandomNumber(10, nonRandom: false));
        // Scheduled rather than called, so that the request for the draw belongs to the old turn
        // but is still outstanding when the next one starts.
        device.State.clock.Schedule(
            delayMilliseconds: 1, () => device.Solver.DrawCards(device.Player.photonID, 1, targetInfo: null));
        device.Solver.OnTurnStarted(device.Player.photonID);
        deviceWithoutDraw.Solver.OnTurnStarted(deviceWithoutDraw.Player.photonID);
        Assert.Equal(deviceWithoutDraw.Solver.rng.State, device.Solver.rng.State);
    }
}
