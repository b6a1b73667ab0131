using static Korvu.AbilityEffect;
using static Korvu.Records.GameEnums.AbilityKeywords;
using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class SpellEffectTests
{
    readonly Battle battle = new();

    [Fact]
    public void An_ending_aura_takes_back_only_the_keywords_that_it_gave()
    {
        var plainFighter = battle.PlayFighter(battle.Player, 1, 1);
        var guardian = battle.PlayFighter(battle.Player, 1, 1, Guardian);
        var auraFighter = battle.Play(battle.Player, battle.DefineFighter(1, 1,
            Ability(TriggerTypes.WhileActive, AbilityEffect.ChangePassive, EffectTarget.Card_Player_All,
                (AbilityKeywords.Passive, (int)Guardian))));
        Assert.True(plainFighter.HasKeyword(Guardian));

        battle.PlaySpell(battle.Player, AbilityEffect.Purify, EffectTarget.Card_Player, TargetData.Card(auraFighter));
        Assert.Equal((false, true), (plainFighter.HasKeyword(Guardian), guardian.HasKeyword(Guardian)));
    }

    [Theory]
    [InlineData(new[] { 3, -2 }, 5)]
    [InlineData(new[] { -4, 4 }, 5)]
    [InlineData(new[] { -3, 1 }, 3)]
    public void Purifying_removes_only_Life_above_the_original_value(int[] lifeModifiers, int expectedLife)
    {
        var fighter = battle.PlayFighter(battle.Opponent, attack: 2, life: 5);
        foreach (var value in lifeModifiers)
            fighter.life.AddModifier(CreateModifier(value, fromAura: false), invokeUpdate: true);
        battle.PlaySpell(battle.Player, AbilityEffect.Purify, EffectTarget.Card_Enemy, TargetData.Card(fighter));
        Assert.Equal(expectedLife, fighter.Life());
        Assert.Equal([fighter], battle.Opponent.Cards(GameZonesEnum.Board));
    }

    [Fact]
    public void A_purified_fighter_keeps_only_the_effects_of_auras()
    {
        var fighter = battle.PlayFighter(battle.Opponent, attack: 2, life: 5, Alpha);
        fighter.attack.AddModifier(CreateModifier(1, fromAura: true), invokeUpdate: true);
        fighter.attack.AddModifier(CreateModifier(7, fromAura: false), invokeUpdate: true);
        battle.PlaySpell(battle.Player, AbilityEffect.Purify, EffectTarget.Card_Enemy, TargetData.Card(fighter));
        Assert.Equal("3/5", fighter.AttackAndLife());
        Assert.False(fighter.HasKeyword(Alpha));
        Assert.Empty(fighter.runtimeAbilities);
    }

    [Fact]
    public void A_new_fighter_sleeps_when_it_loses_Eager()
    {
        var fighter = battle.PlayFighter(battle.Opponent, attack: 2, life: 5, Eager);
        battle.PlaySpell(battle.Player, AbilityEffect.Purify, EffectTarget.Card_Enemy, TargetData.Card(fighter));
        Assert.Equal([(int)Sleep], fighter.keywords.Select(keyword => keyword.passiveId));
    }

    [Fact]
    public void A_delayed_destruction_happens_at_the_end_of_the_turn()
    {
        var target = battle.PlayFighter(battle.Opponent, 1, 5);
        battle.PlaySpell(battle.Player, DestroyTarget, EffectTarget.Card_Enemy, TargetData.Card(target), (Delay, 1));
        Assert.Equal(5, target.Life());
        battle.EndTurns(1);
        Assert.Equal([target], battle.Opponent.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void Absorbing_the_Life_of_a_destroyed_fighter_heals_the_player_and_counts_for_quests()
    {
        battle.Player.life.baseValue = 10;
        battle.PlaySpell(battle.Player, DestroyTargetAbsorbLife, EffectTarget.Card_Enemy,
            TargetData.Card(battle.PlayFighter(battle.Opponent, 1, 4)));
        Assert.Equal(14, battle.Player.Life());
        Assert.Contains(QuestTrackedStat.HealKavomari, battle.Quests);
        Assert.Empty(battle.Opponent.Cards(GameZonesEnum.Board));
    }

    /// <summary>The first and the third turn belong to the player who plays the spell.</summary>
    [Theory]
    [InlineData(EffectTarget.Hero_Player, new[] { 5, 5, 3, 5 })]
    [InlineData(EffectTarget.Hero_Enemy, new[] { 5, 3, 5, 5 })]
    public void Overload_reduces_the_targets_Mana_only_in_the_targets_next_turn(EffectTarget target, int[] manaByTurn)
    {
        var targetPlayer = target == EffectTarget.Hero_Player ? battle.Player : battle.Opponent;
        targetPlayer.mana.baseValue = 5;
        battle.PlaySpell(battle.Player, Overload, target, (Mana, -2));
        foreach (var mana in manaByTurn)
        {
            Assert.Equal(mana, targetPlayer.Mana());
            battle.EndTurns(1);
        }
    }

    [Fact]
    public void Quests_do_not_count_the_opponents_healing()
    {
        battle.PlaySpell(battle.Opponent, AbilityEffect.ChangeStats, EffectTarget.Hero_Player, (Life, 3));
        Assert.Empty(battle.Quests);
        battle.PlaySpell(battle.Player, AbilityEffect.ChangeStats, EffectTarget.Hero_Player, (Life, 3));
        Assert.Equal([QuestTrackedStat.HealKavomari, QuestTrackedStat.Heal], battle.Quests);
    }

    [Fact]
    public void Quests_count_a_stun_of_several_fighters_once()
    {
        battle.PlayFighter(battle.Opponent, 1, 1);
        battle.PlayFighter(battle.Opponent, 1, 1);
        battle.PlaySpell(battle.Player, AbilityEffect.Stun, EffectTarget.Card_Enemy_All);
        Assert.Equal([QuestTrackedStat.StunFighters], battle.Quests);
    }

    [Fact]
    public void Quests_do_not_count_stuns_in_the_opponents_turn()
    {
        battle.PlayFighter(battle.Opponent, 1, 1);
        battle.Player.isActivePlayer = false;
        battle.PlaySpell(battle.Player, AbilityEffect.PermaStun, EffectTarget.Card_Enemy_All);
        Assert.Empty(battle.Quests);
    }

    [Fact]
    public void A_permanent_stun_replaces_a_temporary_stun()
    {
        var fighter = battle.PlayFighter(battle.Opponent, 1, 1);
        battle.PlaySpell(battle.Player, AbilityEffect.Stun, EffectTarget.Card_Enemy_All);
        battle.PlaySpell(battle.Player, AbilityEffect.PermaStun, EffectTarget.Card_Enemy_All);
        Assert.True(fighter.FindKeyword(CardPassivesEnum.Stun)!.IsPermanent());
    }

    [Theory]
    [InlineData(2, 2)]
    [InlineData(3, 2)]
    [InlineData(4, 4)]
    public void A_stun_is_shortened_so_that_it_ends_with_a_turn_of_the_fighters_owner(int duration, int turnsUntilEnd)
    {
        var fighter = battle.PlayFighter(battle.Opponent, 1, 1);
        battle.PlaySpell(battle.Player, AbilityEffect.Stun, EffectTarget.Card_Enemy_All,
            (AbilityKeywords.Duration, duration));
        battle.EndTurns(turnsUntilEnd - 1);
        Assert.True(fighter.HasKeyword(CardPassivesEnum.Stun));
        battle.EndTurns(1);
        Assert.False(fighter.HasKeyword(CardPassivesEnum.Stun));
    }

    [Fact]
    public void Quests_do_not_count_stuns_by_the_opponents_fighters()
    {
        var attacker = battle.PlayFighter(battle.Player, 1, 5);
        var defender = battle.Play(battle.Opponent,
            battle.DefineFighter(1, 5, Ability(TriggerTypes.OnDamaged, AbilityEffect.Stun, EffectTarget.Card_Enemy)));
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        Assert.True(attacker.HasKeyword(CardPassivesEnum.Stun));
        Assert.DoesNotContain(QuestTrackedStat.StunFighters, battle.Quests);
    }

    static StatModifier CreateModifier(int value, bool fromAura) =>
        new(value, StatModifier.PERMANENT, delay: 0, fromAura);
}
