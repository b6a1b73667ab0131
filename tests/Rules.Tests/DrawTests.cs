using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class DrawTests
{
    const int NoTarget = 0;

    readonly Battle battle = new();

    [Fact]
    public void Draws_from_an_empty_deck_deal_growing_damage_to_armour_and_Life()
    {
        battle.Solver.DrawCards(battle.Player.photonID, 3, targetInfo: null);
        Assert.Equal(30 - 6, battle.Player.Life());

        battle.Player.armor.AddModifier(
            new StatModifier(2, StatModifier.PERMANENT, delay: 0, fromAura: false), invokeUpdate: true);
        battle.Solver.DrawCards(battle.Player.photonID, 1, targetInfo: null);
        Assert.Equal((22, 0), (battle.Player.Life(), battle.Player.Armor()));
        Assert.Equal(["1 fatigue 1", "1 fatigue 2", "1 fatigue 3", "1 fatigue 4"], battle.Log);
    }

    [Fact]
    public void Cards_that_are_drawn_into_a_full_hand_are_discarded()
    {
        var id = battle.DefineFighter(1, 1);
        for (var i = 0; i < 11; i++) battle.Player.CreateCardAndAddToDeck(new CardID(id, _isGold: false));
        battle.Solver.DrawCards(battle.Player.photonID, 11, targetInfo: null);
        Assert.Equal((10, 1),
            (battle.Player.Cards(GameZonesEnum.Hand).Count, battle.Player.Cards(GameZonesEnum.Graveyard).Count));
        // "2 sees 0" means that player 2 is told of 0 new cards, and NoTarget that the drawn card hits no fighter.
        Assert.Equal([$"1 drew {id} burned", $"2 sees 0, {id} at {NoTarget}"], battle.Log[^2..]);
    }

    [Fact]
    public void An_OnDraw_ability_hits_an_opposing_fighter_when_its_card_is_drawn()
    {
        var plainCardId = battle.DefineFighter(1, 1);
        var cardWithAbilityId = battle.DefineFighter(1, 1,
            Ability(
                TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Enemy, (AbilityKeywords.Life, -1)));
        var target = battle.PlayFighter(battle.Opponent, attack: 1, life: 3);
        foreach (var id in new[] { plainCardId, cardWithAbilityId })
            battle.Player.CreateCardAndAddToDeck(new CardID(id, _isGold: false));
        battle.Solver.DrawCards(battle.Player.photonID, 2, targetInfo: null);
        Assert.Equal(
            [
                $"1 drew {plainCardId}", $"2 sees 1, {plainCardId} at {NoTarget}",
                $"1 drew {cardWithAbilityId}", $"2 sees 1, {cardWithAbilityId} at {target.cardId.id}",
            ],
            battle.Log);
        Assert.Equal(2, target.Life());
    }

    [Fact]
    public void A_card_without_a_Life_stat_ignores_a_draw_but_the_next_card_reacts()
    {
        var reactingCardId = battle.DefineFighter(1, 1, Ability(
            TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Self, (AbilityKeywords.Attack, 1)));
        var cardWithoutLife = battle.Play(battle.Player, reactingCardId);
        var cardWithLife = battle.Play(battle.Player, reactingCardId);
        cardWithoutLife.stats.Remove((int)CardStatsEnum.Life);
        battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(1, 1), _isGold: false));
        battle.Solver.DrawCards(battle.Player.photonID, 1, targetInfo: null);
        Assert.Equal((1, 2), (cardWithoutLife.Attack(), cardWithLife.Attack()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_card_that_reacts_to_draws_also_reacts_when_it_is_drawn_itself(bool hasOpponentFighter)
    {
        // The rules offer an opposing fighter as the target of an OnDraw ability. Card_Self must ignore that fighter.
        if (hasOpponentFighter) battle.PlayFighter(battle.Opponent, attack: 1, life: 3);
        battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(1, 1,
            Ability(TriggerTypes.OnDraw, AbilityEffect.ChangeStats, EffectTarget.Card_Self,
                (AbilityKeywords.Attack, 1))), _isGold: false));
        battle.Solver.DrawCards(battle.Player.photonID, 1, targetInfo: null);
        Assert.Equal(2, battle.Player.Cards(GameZonesEnum.Hand)[0].Attack());
    }

    [Fact]
    public void Discarding_the_hand_spares_a_card_that_the_same_spell_draws()
    {
        battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(1, 1), _isGold: false));
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Spell, 0, 0,
            Ability(
                TriggerTypes.OnPlay, AbilityEffect.DrawCards, EffectTarget.Hero_Player, (AbilityKeywords.Amount, 1)),
            Ability(TriggerTypes.OnPlay, AbilityEffect.DiscardAllCards, EffectTarget.Hero_Player)));
        Assert.Single(battle.Player.Cards(GameZonesEnum.Hand));
    }

    [Fact]
    public void An_exception_after_a_draw_does_not_stop_later_draws()
    {
        var id = new CardID(battle.DefineFighter(1, 1), _isGold: false);
        for (var i = 0; i < 3; i++) battle.Player.CreateCardAndAddToDeck(id);
        var shouldFail = true;
        battle.Player.hand.onZoneChanged += _ => { if (shouldFail) throw new InvalidOperationException(); };
        Assert.Throws<InvalidOperationException>(
            () => battle.Solver.DrawCards(battle.Player.photonID, 1, targetInfo: null));

        shouldFail = false;
        battle.Solver.DrawCards(battle.Player.photonID, 2, targetInfo: null);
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

    /// <param name="isDrawReported">
    /// Whether the referee has reported the draw before the device's own rules reach it.
    /// </param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void In_a_new_turn_a_device_no_longer_waits_for_draws_and_reseeds_its_random_generator(bool isDrawReported)
    {
        var (device, deviceWithoutDraw) = (new Battle(isReferee: false), new Battle(isReferee: false));
        device.State.clock.Schedule(
            delayMilliseconds: 1, () => device.Solver.DrawCards(device.Player.photonID, 1, targetInfo: null));
        if (isDrawReported) device.Solver.AddReportedDraw(() => device.Solver.GetRandomNumber(10, nonRandom: false));
        foreach (var eachDevice in new[] { device, deviceWithoutDraw })
            eachDevice.Solver.OnTurnStarted(eachDevice.Player.photonID);
        Assert.Equal(deviceWithoutDraw.Solver.rng.State, device.Solver.rng.State);
        Assert.True(device.Solver.TryFinishDelayedActions());
    }
}
