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
    public void Armour_absorbs_damage_before_Life_is_lost(int armor, int damage, int armorLeft, int lifeLeft)
    {
        battle.Opponent.armor.AddModifier(new StatModifier(armor, 0, 0, false), true);
        battle.Solver.FightPlayer(battle.Player.photonID, battle.PlayFighter(battle.Player, damage, 1).instanceId);
        Assert.Equal((armorLeft, lifeLeft), (battle.Opponent.Armor(), battle.Opponent.Life()));
    }

    /// <summary>
    /// The attacker has 3 Attack, 9 Life and Stealth. The defender has 2 Attack, 9 Life and the given keywords.
    /// </summary>
    [Theory]
    [InlineData(new CardPassivesEnum[0], 7, 6, "")]
    [InlineData(new[] { Block }, 7, 9, "")]
    [InlineData(new[] { Tough }, 7, 7, "Tough")]
    [InlineData(new[] { Tough, Unbreakable }, 7, 7, "Tough Unbreakable")]
    [InlineData(new[] { Unbreakable }, 7, 8, "Unbreakable")]
    [InlineData(new[] { Redirect }, 4, 9, "")]
    [InlineData(new[] { Block, Stealth }, 7, 9, "Stealth")]
    [InlineData(new[] { Stealth }, 7, 6, "")]
    public void Keywords_change_the_damage_of_a_fight(
        CardPassivesEnum[] keywords, int attackerLifeLeft, int defenderLifeLeft, string keywordsLeft)
    {
        var attacker = battle.PlayFighter(battle.Player, 3, 9, Stealth);
        var defender = battle.PlayFighter(battle.Opponent, 2, 9, [.. keywords.Cast<object>()]);
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        Assert.Equal((attackerLifeLeft, defenderLifeLeft), (attacker.Life(), defender.Life()));
        Assert.Equal(keywordsLeft, string.Join(' ', defender.GetPassivesIds().Select(id => (CardPassivesEnum)id)));
        Assert.False(attacker.HasKeyword(Stealth));
    }

    [Fact]
    public void A_dying_defender_still_damages_the_attacker()
    {
        var (attacker, defender) = (battle.PlayFighter(battle.Player, 5, 4), battle.PlayFighter(battle.Opponent, 3, 1));
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        battle.RunDelayedActions();
        Assert.Equal(1, attacker.Life());
        Assert.Equal([defender], battle.Opponent.Cards(GameZonesEnum.Graveyard));
        Assert.Equal([QuestTrackedStat.FightersKilled, QuestTrackedStat.DamageDealt], battle.Quests);
    }

    /// <summary>The attacker has 8 Life before the damage and 7 after it.</summary>
    [Theory]
    [InlineData(EffectTarget.Card_Self, 8)]
    [InlineData(EffectTarget.Card_Enemy_All, 7)]
    public void An_attack_ability_fires_after_the_damage_only_if_it_targets_enemies(
        EffectTarget target, int expectedLifeWhenFired)
    {
        var attacker = battle.Play(battle.Player, battle.DefineFighter(1, 8,
            Ability(TriggerTypes.OnAttack, AbilityEffect.ChangeStats, target, (AbilityKeywords.Attack, 1))));
        var defender = battle.PlayFighter(battle.Opponent, 1, 9);
        var lifeWhenFired = 0;
        foreach (var card in new[] { attacker, defender })
            card.attack.onValueChanged += (_, _, _) => lifeWhenFired = attacker.Life();
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        Assert.Equal(expectedLifeWhenFired, lifeWhenFired);
    }

    [Fact]
    public void A_used_up_weapon_breaks_and_does_not_go_to_the_graveyard()
    {
        var weapon = battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, 3, 2,
            Ability(
                TriggerTypes.OnDeath, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy, (AbilityKeywords.Life, -1))));
        Assert.Equal([weapon], battle.Player.Cards(GameZonesEnum.Weapon));
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Board));

        var defender = battle.PlayFighter(battle.Opponent, 2, 9, Redirect);
        battle.Solver.FightCreature(battle.Player.photonID, weapon, defender);
        Assert.Equal((30 - 2 - 3, 9, 1), (battle.Player.Life(), defender.Life(), weapon.Life()));

        battle.Solver.FightPlayer(battle.Player.photonID, weapon.instanceId);
        Assert.Equal(30 - 3 - 1, battle.Opponent.Life());
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Weapon));
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void A_weapon_breaks_if_an_effect_removes_its_durability()
    {
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, 3, 2));
        battle.PlaySpell(battle.Opponent, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy,
            (AbilityKeywords.Durability, -2));
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void A_power_applies_its_effects_and_fighters_react_to_it()
    {
        var reaction = Ability(
            TriggerTypes.OnPowercast, AbilityEffect.ChangeStats, EffectTarget.Card_Self, (AbilityKeywords.Attack, 1));
        var reactingFighter = battle.Play(battle.Player, battle.DefineFighter(0, 1, reaction));
        var powerData = new KorvuPowerPlayfabData
        {
            abilities =
            [
                Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy,
                    (AbilityKeywords.Life, -2)),
                // A power is not a card, so this ability has no target.
                Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, EffectTarget.Card_Self,
                    (AbilityKeywords.Attack, 9)),
                // The rules do not know the effect Scry, so the power does not get this ability.
                Ability(TriggerTypes.OnPlay, AbilityEffect.Scry, EffectTarget.Hero_Player),
            ],
        };
        var power = new RuntimePower(3, new() { playfabData = powerData });
        battle.Solver.ActivateAbility(battle.Player, power, null);
        Assert.Equal((2, 28, 1), (power.abilities.Count, battle.Opponent.Life(), reactingFighter.Attack()));
    }
}
