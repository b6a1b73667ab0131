using static Korvu.Rules.Simulation.GeneratedCards;
using static Varnkit.TriggerTypes;

namespace Korvu.Rules.Tests;

public class TriggerTests
{
    readonly Battle battle = new();

    /// <summary>Creates an ability that raises the Attack of its own card by 1.</summary>
    static AbilityPlayfabData CreateAttackBonus(TriggerTypes trigger) =>
        Ability(trigger, AbilityEffect.ChangeStats, EffectTarget.Card_Self, (AbilityKeywords.Attack, 1));

    [Theory]
    [InlineData(OnPlay, "")]
    [InlineData(Spellburst, "spell ")]
    [InlineData(Imbue, "spell spell ")]
    [InlineData(Inspire, "spell spell fighter ")]
    [InlineData(TriggerTypes.OnRecruit, "fighter ")]
    [InlineData(OnPowercast, "power ")]
    [InlineData(OnDraw, "draw ")]
    [InlineData(OnDamaged, "attacked ")]
    [InlineData(Frenzy, "attacked ")]
    [InlineData(Enrage, "attacked ")]
    [InlineData(TriggerTypes.OnAttack, "attack ")]
    [InlineData(Deathblow, "attack ")]
    public void A_card_responds_only_to_its_own_trigger(TriggerTypes trigger, string expectedEvents)
    {
        var card = battle.Play(battle.Player, battle.DefineFighter(1, 3, CreateAttackBonus(trigger)));
        var initialAttack = card.Attack();
        var triggeringEvents = "";
        void Try(string eventName, Action action)
        {
            var attackBefore = card.Attack();
            action();
            battle.RunDelayedActions();
            if (card.Attack() > attackBefore) triggeringEvents += $"{eventName} ";
        }

        Try("spell", () => battle.PlaySpell(battle.Player, AbilityEffect.Disarm, EffectTarget.Hero_Player));
        Try("spell", () => battle.PlaySpell(battle.Player, AbilityEffect.Disarm, EffectTarget.Hero_Player));
        Try("fighter", () => battle.PlayFighter(battle.Player, 1, 1));
        Try("enemy", () => battle.PlayFighter(battle.Opponent, 0, 1));
        Try("power", () => battle.Solver.ActivateAbility(battle.Player, new RuntimePower(1, new()), null));
        battle.Player.CreateCardAndAddToDeck(new CardID(battle.DefineFighter(1, 1), false));
        Try("draw", () => battle.Solver.DrawCards(battle.Player.photonID, 1, null));
        Try("attacked", () =>
            battle.Solver.FightCreature(battle.Opponent.photonID, battle.PlayFighter(battle.Opponent, 2, 9), card));
        Try("attack", () =>
            battle.Solver.FightCreature(battle.Player.photonID, card, battle.PlayFighter(battle.Opponent, 0, 1)));
        Assert.Equal(expectedEvents, triggeringEvents);
        Assert.Equal(trigger == OnPlay ? 2 : 1, initialAttack);
    }

    [Fact]
    public void Triggers_can_respond_to_turns_and_player_stats()
    {
        var card = battle.PlayFighter(battle.Player, 0, 1);
        Trigger[] triggers =
        [
            new OnPlayerStatIncreasedTrigger { statId = (int)PlayerStatsEnum.Armor },
            new OnPlayerTurnStartedTrigger(),
            new OnPlayerTurnEndedTrigger(),
        ];
        foreach (var trigger in triggers)
            card.AddAbility(new RuntimeAbility(CreateAttackBonus(default)) { trigger = trigger });

        battle.Player.armor.baseValue += 1;
        Assert.Equal(1, card.Attack());
        battle.Solver.OnTurnStarted(battle.Player.photonID);
        Assert.Equal(2, card.Attack());
        battle.EndTurns(1);
        Assert.Equal(3, card.Attack());
    }

    [Fact]
    public void A_Frenzy_ability_that_has_already_fired_blocks_the_others_on_its_card()
    {
        var card = battle.Play(
            battle.Player, battle.DefineFighter(0, 3, CreateAttackBonus(Frenzy), CreateAttackBonus(Frenzy)));
        ((OnFrenzy)card.runtimeAbilities[0].trigger!).triggered = true;
        card.life.baseValue -= 1;
        Assert.Equal(0, card.Attack());
        Assert.True(((OnFrenzy)card.runtimeAbilities[1].trigger!).triggered);
    }

    [Fact]
    public void Combo_needs_an_earlier_card_in_the_same_turn()
    {
        int PlayAndGetAttack() =>
            battle.Play(battle.Player, battle.DefineFighter(0, 1, CreateAttackBonus(Combo))).Attack();
        Assert.Equal([0, 1], [PlayAndGetAttack(), PlayAndGetAttack()]);
        battle.EndTurns(1);
        Assert.Equal(0, PlayAndGetAttack());
        // The last fighter was played in the opponent's turn. It does not count in the player's next turn.
        battle.Solver.OnTurnStarted(battle.Player.photonID);
        Assert.Equal(0, PlayAndGetAttack());
    }

    [Fact]
    public void Combo_also_fires_when_an_enemy_fighter_dies()
    {
        var puppyId = battle.DefineFighter(1, 1);
        battle.Play(battle.Opponent, battle.DefineFighter(0, 9,
            Ability(Combo, AbilityEffect.SummonCard, EffectTarget.Hero_Player, (AbilityKeywords.CardID, puppyId))));
        var dyingFighter = battle.Play(battle.Player, battle.DefineFighter(0, 1));
        battle.RunDelayedActions();
        dyingFighter.life.baseValue = 0;
        battle.RunDelayedActions();
        Assert.Equal((0, 2), (battle.Player.board.cards.Count, battle.Opponent.board.cards.Count));
    }

    [Fact]
    public void All_targets_are_chosen_before_the_first_effect()
    {
        var victim = battle.PlayFighter(battle.Opponent, 0, 1);
        var kill = Ability(OnPlay, AbilityEffect.DestroyTarget, EffectTarget.Card_Enemy_All);
        var buff = Ability(OnPlay, AbilityEffect.ChangeStats, EffectTarget.Card_Enemy_All, (AbilityKeywords.Attack, 2));
        battle.Play(battle.Player, battle.DefineFighter(0, 1, kill, buff));
        Assert.Equal([victim], battle.Opponent.Cards(GameZonesEnum.Graveyard));
        Assert.Equal(2, victim.Attack());
    }

    [Fact]
    public void A_card_dies_only_once_and_its_death_ability_does_not_affect_it()
    {
        var heal = Ability(OnDeath, AbilityEffect.ChangeStats, EffectTarget.Card_Player_All, (AbilityKeywords.Life, 5));
        var dyingFighter = battle.Play(battle.Player, battle.DefineFighter(0, 2, heal));
        var friend = battle.PlayFighter(battle.Player, 0, 2);
        dyingFighter.life.baseValue = 0;
        dyingFighter.life.baseValue = -1;
        battle.RunDelayedActions();
        Assert.Equal((0, 7), (dyingFighter.Life(), friend.Life()));
        Assert.Equal([dyingFighter], battle.Player.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void A_dead_card_does_not_act_when_the_aura_that_killed_it_ends()
    {
        var damageForGainedLife = Ability(
            CardLifeIncrease, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy, (AbilityKeywords.Life, -1));
        var weakeningAura = Ability(
            WhileActive, AbilityEffect.ChangeStats, EffectTarget.Card_Enemy_All, (AbilityKeywords.Life, -2));
        var victim = battle.Play(battle.Opponent, battle.DefineFighter(0, 2, damageForGainedLife));
        var killer = battle.Play(battle.Player, battle.DefineFighter(0, 1, weakeningAura));
        Assert.Equal([victim], battle.Opponent.Cards(GameZonesEnum.Graveyard));
        killer.life.baseValue = 0;
        Assert.Equal((2, 30), (victim.Life(), battle.Player.Life()));
    }

    /// <summary>
    /// The card exchanges its Attack and Life whenever its Attack rises. The first exchange raises its Attack again, so
    /// there is a second one.
    /// </summary>
    [Fact]
    public void A_card_responds_to_its_own_effects()
    {
        var card = battle.Play(battle.Player,
            battle.DefineFighter(1, 3, Ability(CardAttackIncrease, AbilityEffect.SwitchStats, EffectTarget.Card_Self)));
        battle.PlaySpell(battle.Player, AbilityEffect.ChangeStats, EffectTarget.Card_Player, TargetData.Card(card),
            (AbilityKeywords.Attack, 1));
        Assert.Equal("2/3", card.AttackAndLife());
    }

    /// <summary>Each of three cards raises the Attack of all three whenever its own Attack rises.</summary>
    [Fact]
    public void Endless_chains_of_triggers_are_stopped()
    {
        var strengthenAll = Ability(
            CardAttackIncrease, AbilityEffect.ChangeStats, EffectTarget.Card_Player_All, (AbilityKeywords.Attack, 1));
        var cards = Enumerable.Range(0, 3)
            .Select(_ => battle.Play(battle.Player, battle.DefineFighter(0, 1, strengthenAll))).ToList();
        battle.PlaySpell(battle.Player, AbilityEffect.ChangeStats, EffectTarget.Card_Player, TargetData.Card(cards[0]),
            (AbilityKeywords.Attack, 1));
        Assert.All(cards, card => Assert.InRange(card.Attack(), 1, 40));
    }

    [Fact]
    public void Unsupported_trigger_types_have_no_trigger()
    {
        TriggerTypes[] unsupportedTypes =
        [
            InDeckStartOfTurn, OnEnemyRecruit, OnKavomariAttacked, OnCardAttacked, OnEnemySpell,
            (TriggerTypes)0, (TriggerTypes)25,
        ];
        foreach (var type in unsupportedTypes) Assert.Null(Trigger.GetTrigger(type));
    }
}
