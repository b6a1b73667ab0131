using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

/// <summary>
/// In <see cref="Battle.Log"/>, "2 sees 1, 100 at 103" means that player 2 sees one more card in his opponent's hand:
/// the card 100, which attacks the fighter 103. "2 sees 0" means that the card does not fit into the hand, "at 0" that
/// it attacks nobody.
/// </summary>
public class DrawTests
{
    readonly Battle battle = new();

    [Fact]
    public void Draws_from_an_empty_deck_deal_growing_damage_to_armour_and_Life()
    {
        battle.Solver.DrawCards(battle.Player.photonID, 3, null);
        Assert.Equal(30 - 6, battle.Player.Life());

        battle.Player.armor.AddModifier(new StatModifier(2, 0, 0, false), true);
        battle.Solver.DrawCards(battle.Player.photonID, 1, null);
        Assert.Equal((22, 0), (battle.Player.Life(), battle.Player.Armor()));
        Assert.Equal(["1 fatigue 1", "1 fatigue 2", "1 fatigue 3", "1 fatigue 4"], battle.Log);
    }

    [Fact]
    public void Cards_that_are_drawn_into_a_full_hand_are_discarded()
    {
        var id = battle.DefineFighter(1, 1);
        for (var i = 0; i < 11; i++) battle.Player.CreateCardAndAddToDeck(new CardID(id, false));
        battle.Solver.DrawCards(battle.Player.photonID, 11, null);
        Assert.Equal((10, 1),
            (battle.Player.Cards(GameZonesEnum.Hand).Count, battle.Player.Cards(GameZonesEnum.Graveyard).Count));
        Assert.Equal([$"1 drew {id} burned", $"2 sees 0, {id} at 0"], battle.Log[^2..]);
    }

    [Fact]
    public void A_card_can_attack_when_it_is_drawn()
    {
        var plainId = battle.DefineFighter(1, 1);
        var attackerId = battle.DefineFighter(1, 1,
            Ability(
                TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Enemy, (AbilityKeywords.Life, -1)));
        var target = battle.PlayFighter(battle.Opponent, 1, 3);
        foreach (var id in new[] { plainId, attackerId }) battle.Player.CreateCardAndAddToDeck(new CardID(id, false));
        battle.Solver.DrawCards(battle.Player.photonID, 2, null);
        Assert.Equal(
            [
                $"1 drew {plainId}", $"2 sees 1, {plainId} at 0",
                $"1 drew {attackerId}", $"2 sees 1, {attackerId} at {target.cardId.id}",
            ],
            battle.Log);
        Assert.Equal(2, target.Life());
    }

    [Fact]
    public void A_card_without_a_Life_stat_does_not_stop_others_from_reacting_to_a_draw()
    {
        var reactingCardId = battle.DefineFighter(1, 1, Ability(
            TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Self, (AbilityKeywords.Attack, 1)));
        var cardWithoutLife = battle.Play(battle.Player, reactingCardId);
        var intactCard = battle.Play(battle.Player, reactingCardId);
        cardWithoutLife.stats.Remove((int)CardStatsEnum.Life);
        battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(1, 1), false));
        battle.Solver.DrawCards(battle.Player.photonID, 1, null);
        Assert.Equal((1, 2), (cardWithoutLife.Attack(), intactCard.Attack()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_card_that_reacts_to_draws_also_reacts_when_it_is_drawn_itself(bool hasOpponentFighter)
    {
        if (hasOpponentFighter) battle.PlayFighter(battle.Opponent, 1, 3);
        battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(1, 1,
            Ability(TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Self,
                (AbilityKeywords.Attack, 1))), false));
        battle.Solver.DrawCards(battle.Player.photonID, 1, null);
        Assert.Equal(2, battle.Player.Cards(GameZonesEnum.Hand)[0].Attack());
    }

    /// <summary>
    /// The spell first draws a card and then discards the hand. The drawn card is not discarded, because it arrives
    /// later.
    /// </summary>
    [Fact]
    public void A_drawn_card_arrives_after_all_effects_of_the_spell_that_draws_it()
    {
        battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(1, 1), false));
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Spell, 0, 0,
            Ability(
                TriggerTypes.OnPlay, AbilityEffect.DrawCards, EffectTarget.Hero_Player, (AbilityKeywords.Amount, 1)),
            Ability(TriggerTypes.OnPlay, AbilityEffect.DiscardAllCards, EffectTarget.Hero_Player)));
        Assert.Single(battle.Player.Cards(GameZonesEnum.Hand));
    }

    [Fact]
    public void A_failed_draw_does_not_stop_later_ones()
    {
        var id = new CardID(battle.DefineFighter(1, 1), false);
        for (var i = 0; i < 3; i++) battle.Player.CreateCardAndAddToDeck(id);
        var shouldFail = true;
        battle.Player.hand.onZoneChanged += _ => { if (shouldFail) throw new InvalidOperationException(); };
        Assert.Throws<InvalidOperationException>(() => battle.Solver.DrawCards(battle.Player.photonID, 1, null));

        shouldFail = false;
        battle.Solver.DrawCards(battle.Player.photonID, 2, null);
        Assert.Equal(3, battle.Player.Cards(GameZonesEnum.Hand).Count);
    }

    [Fact]
    public void A_device_draws_no_cards_before_the_referee_reports_them()
    {
        var device = new Battle(isReferee: false);
        device.Solver.DrawCards(device.Player.photonID, 1, null);
        Assert.Equal(30, device.Player.Life());
        Assert.Empty(device.Log);
    }

    /// <summary>
    /// Each turn has its own random numbers. A late draw of the previous turn must not use those of the new turn.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_turn_finishes_reported_draws_and_does_not_wait_for_missing_ones(bool isReported)
    {
        var (device, deviceWithoutDraw) = (new Battle(isReferee: false), new Battle(isReferee: false));
        device.State.clock.Schedule(1, () => device.Solver.DrawCards(device.Player.photonID, 1, null));
        if (isReported) device.Solver.AddReportedDraw(() => device.Solver.GetRandomNumber(10, false));
        foreach (var copy in new[] { device, deviceWithoutDraw }) copy.Solver.OnTurnStarted(copy.Player.photonID);
        Assert.Equal(deviceWithoutDraw.Solver.rng.State, device.Solver.rng.State);
        Assert.True(device.Solver.TryFinishDelayedActions());
    }
}
