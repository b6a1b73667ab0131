/*
 * Plays small battles against the rules engine and checks which events make the abilities of cards
 * fire. xUnit creates a new instance of the class for each test case, so each one starts with a
 * Battle of its own. Many of the abilities add 1 Attack to their own card, which lets a test read
 * from the card how often they have fired. Some tests call RunDelayedActions before they read a
 * result, because effects can wait in a queue until then.
 */
using static Korvu.Rules.Simulation.GeneratedCards;
using static Varnkit.TriggerTypes;

namespace Korvu.Rules.Tests;

public class TriggerTests
{
    readonly Battle battle = new();

    /// <summary>
    /// The gain stays on the card, so its Attack minus the starting value is the number of times
    /// the ability has fired.
    /// </summary>
    static AbilityPlayfabData CreateAttackGainAbility(TriggerTypes trigger) =>
        Ability(trigger, AbilityEffect.ChangeStats, EffectTarget.Card_Self, (AbilityKeywords.Attack, 1));

    /// <summary>
    /// Each row pairs a trigger type with the events that must raise the card's Attack, in the
    /// order in which the test performs them. The event "enemy fighter" is in no row, so a trigger
    /// that responds to it fails the test.
    /// </summary>
    [Theory]
    [InlineData(OnPlay, "is played ")]
    [InlineData(Spellburst, "spell ")]
    [InlineData(Imbue, "spell spell ")]
    [InlineData(Inspire, "spell spell fighter ")]
    [InlineData(TriggerTypes.OnRecruit, "fighter ")]
    [InlineData(OnPowercast, "power ")]
    [InlineData(OnDraw, "draw ")]
    [InlineData(OnDamaged, "is attacked ")]
    [InlineData(Frenzy, "is attacked ")]
    [InlineData(Enrage, "is attacked ")]
    [InlineData(TriggerTypes.OnAttack, "attacks ")]
    [InlineData(Deathblow, "attacks ")]
    public void An_ability_fires_only_at_events_of_its_trigger_type(TriggerTypes trigger, string expectedEvents)
    {
        // With 3 life the card survives the 2 damage it takes below and has 1 life left for its
        // own attack in the last step.
        var card = battle.Play(
            battle.Player, battle.DefineFighter(attack: 1, life: 3, CreateAttackGainAbility(trigger)));
        // The card has been played before Perform can compare anything, so this event is
        // recognised by an Attack above the defined value of 1.
        var triggeringEvents = card.Attack() > 1 ? "is played " : "";
        void Perform(string eventName, Action action)
        {
            // The queue is emptied between the two readings, so a delayed gain is credited to the
            // event that caused it and not to the next one.
            var attackBefore = card.Attack();
            action();
            battle.RunDelayedActions();
            if (card.Attack() > attackBefore) triggeringEvents += $"{eventName} ";
        }

        // Disarming has no effect here, because the player has no weapon.
        Perform("spell", () => battle.PlaySpell(battle.Player, AbilityEffect.Disarm, EffectTarget.Hero_Player));
        // The second spell tells Spellburst, which fires for the first spell alone, from Imbue,
        // which fires for both.
        Perform("spell", () => battle.PlaySpell(battle.Player, AbilityEffect.Disarm, EffectTarget.Hero_Player));
        Perform("fighter", () => battle.PlayFighter(battle.Player, attack: 1, life: 1));
        Perform("enemy fighter", () => battle.PlayFighter(battle.Opponent, attack: 0, life: 1));
        var power = new RuntimePower(powerID: 1, definition: new());
        Perform("power", () => battle.Solver.ActivateAbility(battle.Player, power, targetInfo: null));
        // Puts a card into the deck, so that there is one to draw in the next step.
        battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(attack: 1, life: 1), _isGold: false));
        Perform("draw", () => battle.Solver.DrawCards(battle.Player.photonID, numCards: 1, targetInfo: null));
        Perform("is attacked", () =>
        {
            // Playing the attacker inside this step does not blur the result, because the step
            // "enemy fighter" has shown that the tested triggers ignore it.
            var attacker = battle.PlayFighter(battle.Opponent, attack: 2, life: 9);
            battle.Solver.FightCreature(battle.Opponent.photonID, attacker, card);
        });
        Perform("attacks", () =>
        {
            // With 0 Attack the defender deals no damage, so the damage triggers stay silent in
            // this step. Its 1 life makes the blow deadly, which Deathblow needs.
            var defender = battle.PlayFighter(battle.Opponent, attack: 0, life: 1);
            battle.Solver.FightCreature(battle.Player.photonID, card, defender);
        });
        Assert.Equal(expectedEvents, triggeringEvents);
    }

    [Fact]
    public void Triggers_can_respond_to_turns_and_player_stats()
    {
        var card = battle.PlayFighter(battle.Player, attack: 0, life: 1);
        Trigger[] triggers =
        [
            new OnPlayerStatIncreasedTrigger { statId = (int)PlayerStatsEnum.Armor },
            new OnPlayerTurnStartedTrigger(),
            new OnPlayerTurnEndedTrigger(),
        ];
        // The default trigger type is 0, for which GetTrigger returns null, so the trigger that
        // counts is the one set in the initializer.
        foreach (var trigger in triggers)
            card.AddAbility(new RuntimeAbility(CreateAttackGainAbility(trigger: default)) { trigger = trigger });

        // Each event must wake exactly one of the three triggers, so the Attack goes from 0 to 1,
        // 2 and 3. A higher number would mean that a trigger also responded to an event of another
        // kind.
        battle.Player.armor.baseValue += 1;
        Assert.Equal(1, card.Attack());
        battle.Solver.OnTurnStarted(battle.Player.photonID);
        Assert.Equal(2, card.Attack());
        battle.EndTurns(1);
        Assert.Equal(3, card.Attack());
    }

    [Fact]
    public void A_second_Frenzy_is_used_up_without_effect_if_the_first_has_already_fired()
    {
        var card = battle.Play(
            battle.Player, battle.DefineFighter(attack: 0, life: 3, CreateAttackGainAbility(Frenzy)));
        // The life goes from 3 to 2 here and to 1 below, so the card is still alive when the
        // second Frenzy is tested.
        card.life.baseValue -= 1;
        Assert.Equal(1, card.Attack());

        // The test keeps its own reference to the trigger, because the Attack alone cannot show
        // whether the trigger was used up or never noticed the damage.
        var secondFrenzy = new OnFrenzy();
        card.AddAbility(new RuntimeAbility(CreateAttackGainAbility(Frenzy)) { trigger = secondFrenzy });
        card.life.baseValue -= 1;
        Assert.Equal(1, card.Attack());
        Assert.True(secondFrenzy.triggered);
    }

    [Fact]
    public void Combo_needs_an_earlier_card_in_the_same_turn()
    {
        int PlayAndGetAttack()
        {
            var cardId = battle.DefineFighter(attack: 0, life: 1, CreateAttackGainAbility(Combo));
            return battle.Play(battle.Player, cardId).Attack();
        }

        // The elements are evaluated from left to right, so the first fighter finds no earlier
        // card and gets 0, and the second one finds the first and gets 1.
        Assert.Equal([0, 1], [PlayAndGetAttack(), PlayAndGetAttack()]);
        battle.EndTurns(1);
        // A fighter that the player plays now, in the opponent's turn, does not count in the player's next turn.
        Assert.Equal(0, PlayAndGetAttack());
        // The start of the turn must forget the fighter played just before. If it still counted,
        // the next one would get 1.
        battle.Solver.OnTurnStarted(battle.Player.photonID);
        Assert.Equal(0, PlayAndGetAttack());
    }

    [Fact]
    public void Combo_also_fires_when_an_enemy_fighter_dies()
    {
        var summonedCardId = battle.DefineFighter(attack: 1, life: 1);
        var summon = Ability(
            Combo, AbilityEffect.SummonCard, EffectTarget.Hero_Player, (AbilityKeywords.CardID, summonedCardId));
        // This is the opponent's first card, so Combo does not fire when it is played. The only
        // thing left to fire it is the death of the player's fighter, which is an enemy from the
        // opponent's point of view.
        battle.Play(battle.Opponent, battle.DefineFighter(attack: 0, life: 9, summon));
        var dyingFighter = battle.Play(battle.Player, battle.DefineFighter(attack: 0, life: 1));
        battle.RunDelayedActions();
        dyingFighter.life.baseValue = 0;
        battle.RunDelayedActions();
        // The opponent's 2 cards are the fighter with 9 life and one summoned card, so Combo has
        // fired exactly once.
        Assert.Equal((0, 2), (battle.Player.board.cards.Count, battle.Opponent.board.cards.Count));
    }

    [Fact]
    public void All_abilities_of_a_card_choose_their_targets_before_any_takes_effect()
    {
        var victim = battle.PlayFighter(battle.Opponent, attack: 0, life: 1);
        var kill = Ability(OnPlay, AbilityEffect.DestroyTarget, EffectTarget.Card_Enemy_All);
        var buff = Ability(OnPlay, AbilityEffect.ChangeStats, EffectTarget.Card_Enemy_All, (AbilityKeywords.Attack, 2));
        battle.Play(battle.Player, battle.DefineFighter(attack: 0, life: 1, kill, buff));
        Assert.Equal([victim], battle.Opponent.Cards(GameZonesEnum.Graveyard));
        // The kill takes effect first, yet the dead victim has the 2 extra Attack. If the buff
        // chose its targets only after the kill, the victim would no longer be on the board and
        // would keep 0.
        Assert.Equal(2, victim.Attack());
    }

    [Fact]
    public void A_death_ability_fires_only_once_and_does_not_affect_its_own_card()
    {
        var heal = Ability(OnDeath, AbilityEffect.ChangeStats, EffectTarget.Card_Player_All, (AbilityKeywords.Life, 5));
        var dyingFighter = battle.Play(battle.Player, battle.DefineFighter(attack: 0, life: 2, heal));
        var ally = battle.PlayFighter(battle.Player, attack: 0, life: 2);
        dyingFighter.life.baseValue = 0;
        // The second drop must not fire the ability again. One firing gives the ally 2 + 5 = 7
        // life, two would give 12.
        dyingFighter.life.baseValue = -1;
        battle.RunDelayedActions();
        // Life() returns 0 if damage has reduced the life below 0.
        Assert.Equal((0, 7), (dyingFighter.Life(), ally.Life()));
        Assert.Equal([dyingFighter], battle.Player.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void A_dead_card_does_not_respond_to_the_end_of_the_aura_that_killed_it()
    {
        var damageWhenLifeRises = Ability(
            CardLifeIncrease, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy, (AbilityKeywords.Life, -1));
        var weakeningAura = Ability(
            WhileActive, AbilityEffect.ChangeStats, EffectTarget.Card_Enemy_All, (AbilityKeywords.Life, -2));
        // The aura takes the victim from 2 life to 0. When the aura ends, the life goes back to 2,
        // and that rise would cost the player 1 life if the dead card still responded: 29 instead
        // of 30.
        var victim = battle.Play(battle.Opponent, battle.DefineFighter(attack: 0, life: 2, damageWhenLifeRises));
        var killer = battle.Play(battle.Player, battle.DefineFighter(attack: 0, life: 1, weakeningAura));
        Assert.Equal([victim], battle.Opponent.Cards(GameZonesEnum.Graveyard));
        killer.life.baseValue = 0;
        Assert.Equal((2, 30), (victim.Life(), battle.Player.Life()));
    }

    /// <summary>
    /// The card exchanges its Attack and Life whenever its Attack rises. The first exchange raises its Attack, which
    /// causes a second exchange.
    /// </summary>
    [Fact]
    public void A_card_responds_to_its_own_effects()
    {
        // The spell turns 1/3 into 2/3. That rise exchanges the stats to 3/2, which is another
        // rise and exchanges them back to 2/3. Now the Attack has fallen, so the chain ends by
        // itself.
        var exchangeStats = Ability(CardAttackIncrease, AbilityEffect.SwitchStats, EffectTarget.Card_Self);
        var card = battle.Play(battle.Player, battle.DefineFighter(attack: 1, life: 3, exchangeStats));
        battle.PlaySpell(battle.Player, AbilityEffect.ChangeStats, EffectTarget.Card_Player, TargetData.Card(card),
            (AbilityKeywords.Attack, 1));
        Assert.Equal("2/3", card.AttackAndLife());
    }

    [Fact]
    public void Endless_chains_of_triggers_are_stopped()
    {
        var strengthenAll = Ability(
            CardAttackIncrease, AbilityEffect.ChangeStats, EffectTarget.Card_Player_All, (AbilityKeywords.Attack, 1));
        // ToList plays the three fighters once. Without it, each later enumeration would run the
        // query again and play new ones.
        var cards = Enumerable.Range(0, 3)
            .Select(_ => battle.Play(battle.Player, battle.DefineFighter(attack: 0, life: 1, strengthenAll))).ToList();
        battle.PlaySpell(battle.Player, AbilityEffect.ChangeStats, EffectTarget.Card_Player, TargetData.Card(cards[0]),
            (AbilityKeywords.Attack, 1));
        // The spell adds 1, and each of the three abilities adds 1 at most 10 times.
        Assert.All(cards, card => Assert.InRange(card.Attack(), 1, 31));
    }

    [Fact]
    public void Unsupported_trigger_types_have_no_trigger()
    {
        TriggerTypes[] unsupportedTypes =
        [
            InDeckStartOfTurn, OnEnemyRecruit, OnKavomariAttacked, OnCardAttacked, OnEnemySpell,
            // No trigger type has these numbers.
            (TriggerTypes)0, (TriggerTypes)25,
        ];
        // An unsupported type gives null and no exception, so code that looks up a trigger has to
        // expect null.
        foreach (var type in unsupportedTypes) Assert.Null(Trigger.GetTrigger(type));
    }
}
