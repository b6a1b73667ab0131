using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class CombatTests
{
    readonly Battle battle = new(isReferee: false);

    [Theory]
    [InlineData(0, 3, 0, 27)]
    [InlineData(3, 3, 0, 30)]
    [InlineData(3, 4, 0, 29)]
    [InlineData(3, 1, 2, 30)]
    public void Armour_absorbs_damage_first(int armor, int damage, int armorLeft, int lifeLeft)
    {
        battle.Them.armor.AddModifier(new StatModifier(armor, 0, 0, false), true);
        battle.Solver.FightPlayer(battle.Us.photonID, battle.Put(battle.Us, damage, 1).instanceId);
        Assert.Equal((armorLeft, lifeLeft), (battle.Them.Armor(), battle.Them.Life()));
    }

    /// <summary>A fighter with 3 Attack and 9 Life attacks one with 2 Attack, 9 Life and these keywords.</summary>
    [Theory]
    [InlineData(new CardPassivesEnum[0], 7, 6, "")]
    [InlineData(new[] { Block }, 7, 9, "")]
    [InlineData(new[] { Tough }, 7, 7, "Tough")]
    [InlineData(new[] { Tough, Unbreakable }, 7, 7, "Tough Unbreakable")]
    [InlineData(new[] { Unbreakable }, 7, 8, "Unbreakable")]
    [InlineData(new[] { Redirect }, 4, 9, "")]
    [InlineData(new[] { Block, Stealth }, 7, 9, "Stealth")]
    [InlineData(new[] { Stealth }, 7, 6, "")]
    public void Keywords_decide_fights(
        CardPassivesEnum[] keywords, int attackerLeft, int defenderLeft, string keywordsLeft)
    {
        var attacker = battle.Put(battle.Us, 3, 9, Stealth);
        var defender = battle.Put(battle.Them, 2, 9, [.. keywords.Cast<object>()]);
        battle.Solver.FightCreature(battle.Us.photonID, attacker, defender);
        Assert.Equal((attackerLeft, defenderLeft), (attacker.Life(), defender.Life()));
        Assert.Equal(keywordsLeft, string.Join(' ', defender.GetPassivesIds().Select(id => (CardPassivesEnum)id)));
        Assert.False(attacker.HasKeyword(Stealth));
    }

    [Fact]
    public void A_dying_defender_deals_its_damage()
    {
        var (attacker, defender) = (battle.Put(battle.Us, 5, 4), battle.Put(battle.Them, 3, 1));
        battle.Solver.FightCreature(battle.Us.photonID, attacker, defender);
        battle.Settle();
        Assert.Equal(1, attacker.Life());
        Assert.Equal([defender], battle.Them.Cards(GameZonesEnum.Graveyard));
        Assert.Equal([QuestTrackedStat.FightersKilled, QuestTrackedStat.DamageDealt], battle.Quests);
    }

    /// <summary>
    /// The attacker has 8 Life when its ability fires before the damage, and 7 if it fires afterwards.
    /// </summary>
    [Theory]
    [InlineData(EffectTarget.Card_Self, 8)]
    [InlineData(EffectTarget.Card_Enemy_All, 7)]
    public void An_attack_trigger_that_targets_the_enemy_waits_for_the_damage(EffectTarget target, int expected)
    {
        var attacker = battle.Play(battle.Us, battle.Fighter(1, 8,
            Ability(TriggerTypes.OnAttack, AbilityEffect.ChangeStats, target, (AbilityKeywords.Attack, 1))));
        var defender = battle.Put(battle.Them, 1, 9);
        var life = 0;
        foreach (var card in new[] { attacker, defender })
            card.attack.onValueChanged += (_, _, _) => life = attacker.Life();
        battle.Solver.FightCreature(battle.Us.photonID, attacker, defender);
        Assert.Equal(expected, life);
    }

    [Fact]
    public void A_weapon_wears_out_and_does_not_go_to_the_graveyard()
    {
        var weapon = battle.Play(battle.Us, battle.Define(CardTypesEnum.Weapon, 3, 2,
            Ability(
                TriggerTypes.OnDeath, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy, (AbilityKeywords.Life, -1))));
        Assert.Equal([weapon], battle.Us.Cards(GameZonesEnum.Weapon));
        Assert.Empty(battle.Us.Cards(GameZonesEnum.Board));

        var defender = battle.Put(battle.Them, 2, 9, Redirect);
        battle.Solver.FightCreature(battle.Us.photonID, weapon, defender);
        Assert.Equal((25, 9, 1), (battle.Us.Life(), defender.Life(), weapon.Life()));

        battle.Solver.FightPlayer(battle.Us.photonID, weapon.instanceId);
        Assert.Equal(30 - 3 - 1, battle.Them.Life());
        Assert.Empty(battle.Us.Cards(GameZonesEnum.Weapon));
        Assert.Empty(battle.Us.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void A_weapon_that_an_effect_uses_up_breaks_too()
    {
        battle.Play(battle.Us, battle.Define(CardTypesEnum.Weapon, 3, 2));
        battle.Cast(battle.Them, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy, (AbilityKeywords.Durability, -2));
        Assert.Empty(battle.Us.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void A_power_chooses_before_it_acts_and_the_board_answers()
    {
        var answer = Ability(
            TriggerTypes.OnPowercast, AbilityEffect.ChangeStats, EffectTarget.Card_Self, (AbilityKeywords.Attack, 1));
        var card = battle.Play(battle.Us, battle.Fighter(0, 1, answer));
        var rules = new KorvuPowerPlayfabData
        {
            abilities =
            [
                Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy,
                    (AbilityKeywords.Life, -2)),
                Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, EffectTarget.Card_Self,
                    (AbilityKeywords.Attack, 9)),
                Ability(TriggerTypes.OnPlay, AbilityEffect.Scry, EffectTarget.Hero_Player),
            ],
        };
        var power = new RuntimePower(3, new() { playfabData = rules });
        battle.Solver.ActivateAbility(battle.Us, power, null);
        Assert.Equal((2, 28, 1), (power.abilities.Count, battle.Them.Life(), card.Attack()));
    }
}
