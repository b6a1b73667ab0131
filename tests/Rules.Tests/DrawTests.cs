using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class DrawTests
{
    readonly Battle battle = new();

    [Fact]
    public void An_empty_deck_costs_more_each_time_and_armour_helps()
    {
        battle.Solver.DrawCards(battle.Us.photonID, 3, null);
        Assert.Equal(30 - 6, battle.Us.Life());

        battle.Us.armor.AddModifier(new StatModifier(2, 0, 0, false), true);
        battle.Solver.DrawCards(battle.Us.photonID, 1, null);
        Assert.Equal((22, 0), (battle.Us.Life(), battle.Us.Armor()));
        Assert.Equal(["1 tires 1", "1 tires 2", "1 tires 3", "1 tires 4"], battle.Log);
    }

    [Fact]
    public void A_full_hand_burns_what_is_drawn()
    {
        var id = battle.Fighter(1, 1);
        for (var i = 0; i < 11; i++) battle.Us.CreateCardAndAddToDeck(new CardID(id, false));
        battle.Solver.DrawCards(battle.Us.photonID, 11, null);
        Assert.Equal((10, 1), (battle.Us.Cards(
            GameZonesEnum.Hand).Count, battle.Us.Cards(GameZonesEnum.Graveyard).Count));
        Assert.Equal([$"1 drew {id} burned", $"2 sees 0, {id} at 0"], battle.Log[^2..]);
    }

    [Fact]
    public void A_card_may_strike_when_it_is_drawn()
    {
        var plain = battle.Fighter(1, 1);
        var striking = battle.Fighter(1, 1,
            Ability(
                TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Enemy, (AbilityKeywords.Life, -1)));
        var victim = battle.Put(battle.Them, 1, 3);
        foreach (var id in new[] { plain, striking }) battle.Us.CreateCardAndAddToDeck(new CardID(id, false));
        battle.Solver.DrawCards(battle.Us.photonID, 2, null);
        Assert.Equal(
            [
                $"1 drew {plain}", $"2 sees 1, {plain} at 0",
                $"1 drew {striking}", $"2 sees 1, {striking} at {victim.cardId.id}",
            ],
            battle.Log);
        Assert.Equal(2, victim.Life());
    }

    [Fact]
    public void A_card_without_Life_does_not_keep_others_from_answering_a_draw()
    {
        var growing = battle.Fighter(1, 1, Ability(
            TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Self, (AbilityKeywords.Attack, 1)));
        var (broken, whole) = (battle.Play(battle.Us, growing), battle.Play(battle.Us, growing));
        broken.stats.Remove((int)CardStatsEnum.Life);
        battle.Us.CreateCardAndAddToDeck(new CardID(battle.Fighter(1, 1), false));
        battle.Solver.DrawCards(battle.Us.photonID, 1, null);
        Assert.Equal((1, 2), (broken.Attack(), whole.Attack()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_card_that_counts_draws_also_counts_its_own(bool isFoeThere)
    {
        if (isFoeThere) battle.Put(battle.Them, 1, 3);
        battle.Us.CreateCardAndAddToDeck(new CardID(battle.Fighter(1, 1,
            Ability(TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Self,
                (AbilityKeywords.Attack, 1))), false));
        battle.Solver.DrawCards(battle.Us.photonID, 1, null);
        Assert.Equal(2, battle.Us.Cards(GameZonesEnum.Hand)[0].Attack());
    }

    /// <summary>
    /// The spell draws a card and then discards the hand. The card must come after that, since devices get it only
    /// then.
    /// </summary>
    [Fact]
    public void A_draw_waits_until_the_effect_that_requested_it_has_ended()
    {
        battle.Us.CreateCardAndAddToDeck(new CardID(battle.Fighter(1, 1), false));
        battle.Play(battle.Us, battle.Define(CardTypesEnum.Spell, 0, 0,
            Ability(
                TriggerTypes.OnPlay, AbilityEffect.DrawCards, EffectTarget.Hero_Player, (AbilityKeywords.Amount, 1)),
            Ability(TriggerTypes.OnPlay, AbilityEffect.DiscardAllCards, EffectTarget.Hero_Player)));
        Assert.Single(battle.Us.Cards(GameZonesEnum.Hand));
    }

    [Fact]
    public void A_draw_that_fails_does_not_stop_the_others()
    {
        var id = new CardID(battle.Fighter(1, 1), false);
        for (var i = 0; i < 3; i++) battle.Us.CreateCardAndAddToDeck(id);
        var isBroken = true;
        battle.Us.hand.onZoneChanged += _ => { if (isBroken) throw new InvalidOperationException(); };
        Assert.Throws<InvalidOperationException>(() => battle.Solver.DrawCards(battle.Us.photonID, 1, null));

        isBroken = false;
        battle.Solver.DrawCards(battle.Us.photonID, 2, null);
        Assert.Equal(3, battle.Us.Cards(GameZonesEnum.Hand).Count);
    }

    [Fact]
    public void Devices_do_not_draw()
    {
        var device = new Battle(isReferee: false);
        device.Solver.DrawCards(device.Us.photonID, 1, null);
        Assert.Equal(30, device.Us.Life());
        Assert.Empty(device.Log);
    }

    /// <summary>
    /// A draw uses a random number of the last turn. The new turn must start with its own numbers all the same.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_device_starts_a_turn_after_all_draws_before_it_and_waits_for_none_that_never_came(bool isHeard)
    {
        var (device, fresh) = (new Battle(isReferee: false), new Battle(isReferee: false));
        device.State.clock.Schedule(1, () => device.Solver.DrawCards(device.Us.photonID, 1, null));
        if (isHeard) device.Solver.AddReportedDraw(() => device.Solver.GetRandomNumber(10, false));
        foreach (var battle in new[] { device, fresh }) battle.Solver.OnTurnStarted(battle.Us.photonID);
        Assert.Equal(fresh.Solver.rng.State, device.Solver.rng.State);
        Assert.True(device.Solver.FinishPending());
    }
}
