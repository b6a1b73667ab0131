/*
 * Checks how fights, weapons and powers change a Battle. A test puts cards into play with Battle's
 * helpers, calls the Solver directly and then compares stats, keywords or zones, mostly read
 * through the extension methods in CardValues. FightPlayer takes the instance id of the attacker,
 * whereas FightCreature takes the two cards themselves. Some tests call RunDelayedActions before
 * they read the result; the others check what already holds when the Solver returns.
 */
using static Korvu.Records.GameEnums.CardPassivesEnum;
using static Korvu.Rules.Simulation.GeneratedCards;

namespace Korvu.Rules.Tests;

public class CombatTests
{
    /// <summary>
    /// Has to match the Life that Battle gives a Korvu. The armour cases below contain results
    /// worked out from 30 as plain numbers, so they must change together with it.
    /// </summary>
    const int StartLife = 30;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case sees the cards or
    /// damage of another.
    /// </summary>
    readonly Battle battle = new(isReferee: false);

    /// <summary>
    /// With 3 armour and 4 damage, the armour takes 3 and the remaining 1 lowers Life from 30 to
    /// 29. With 1 damage, 2 armour is left and Life stays at 30.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 0, 27)]
    [InlineData(3, 3, 0, 30)]
    [InlineData(3, 4, 0, 29)]
    [InlineData(3, 1, 2, 30)]
    public void Armour_absorbs_damage_before_Life_is_lost(int armor, int damage, int armorLeft, int lifeLeft)
    {
        battle.Opponent.armor.AddModifier(
            new StatModifier(armor, StatModifier.PERMANENT, delay: 0, fromAura: false), invokeUpdate: true);
        var attacker = battle.PlayFighter(battle.Player, attack: damage, life: 1);
        battle.Solver.FightPlayer(battle.Player.photonID, attacker.instanceId);
        Assert.Equal((armorLeft, lifeLeft), (battle.Opponent.Armor(), battle.Opponent.Life()));
    }

    /// <summary>
    /// Without keywords, the 3/9 attacker ends at 9 - 2 = 7 and the 2/9 defender at 9 - 3 = 6.
    /// Block takes the whole hit and is used up. Tough lets 2 damage through and Unbreakable 1, but
    /// both together let 2 through, so they do not add up. Redirect sends the 3 damage back, which
    /// leaves the attacker at 9 - 2 - 3 = 4. Stealth is lost when the defender takes damage, and
    /// survives behind Block.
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
    public void The_defenders_keywords_change_the_result_of_a_fight(
        CardPassivesEnum[] defenderKeywords, int attackerLifeLeft, int defenderLifeLeft, string defenderKeywordsLeft)
    {
        var attacker = battle.PlayFighter(battle.Player, attack: 3, life: 9);
        var defender = battle.PlayFighter(
            battle.Opponent, attack: 2, life: 9, [.. defenderKeywords.Cast<object>()]);
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        Assert.Equal((attackerLifeLeft, defenderLifeLeft), (attacker.Life(), defender.Life()));
        // The keywords are joined in the order in which the card lists them, so "Tough
        // Unbreakable" also fixes that order. A card without keywords gives an empty text.
        Assert.Equal(defenderKeywordsLeft,
            string.Join(' ', defender.GetPassivesIds().Select(id => (CardPassivesEnum)id)));
    }

    /// <summary>
    /// Block and Redirect keep the defender from losing Life, so these cases show that attacking
    /// itself ends Stealth, even if the hit does no damage to its target.
    /// </summary>
    [Theory]
    [InlineData(Tough)]
    [InlineData(Block)]
    [InlineData(Redirect)]
    public void An_attacker_loses_Stealth_whatever_keyword_the_defender_has(CardPassivesEnum defenderKeyword)
    {
        var attacker = battle.PlayFighter(battle.Player, attack: 3, life: 9, Stealth);
        var defender = battle.PlayFighter(battle.Opponent, attack: 2, life: 9, defenderKeyword);
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        Assert.False(attacker.HasKeyword(Stealth));
    }

    [Fact]
    public void A_dying_defender_still_damages_the_attacker()
    {
        var attacker = battle.PlayFighter(battle.Player, attack: 5, life: 4);
        var defender = battle.PlayFighter(battle.Opponent, attack: 3, life: 1);
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        // Delayed actions must have run before the graveyard is read, because the check expects
        // the dead defender to have arrived there. The attacker keeps 4 - 3 = 1 Life.
        battle.RunDelayedActions();
        Assert.Equal(1, attacker.Life());
        Assert.Equal([defender], battle.Opponent.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void A_fight_counts_kills_and_damage_for_quests()
    {
        var attacker = battle.PlayFighter(battle.Player, attack: 5, life: 4);
        var defender = battle.PlayFighter(battle.Opponent, attack: 3, life: 1);
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        battle.RunDelayedActions();
        // The comparison includes the order: the kill comes before the damage. There is one damage
        // entry, although both fighters deal damage.
        Assert.Equal([QuestTrackedStat.FightersKilled, QuestTrackedStat.DamageDealt], battle.Quests);
    }

    /// <param name="expectedAttackerLife">8 if the ability fires before the fight's damage, otherwise 7.</param>
    [Theory]
    [InlineData(EffectTarget.Card_Self, 8)]
    [InlineData(EffectTarget.Card_Enemy_All, 7)]
    public void An_OnAttack_ability_fires_before_the_damage_unless_it_targets_enemies(
        EffectTarget target, int expectedAttackerLife)
    {
        var attacker = battle.Play(battle.Player, battle.DefineFighter(attack: 1, life: 8,
            Ability(TriggerTypes.OnAttack, AbilityEffect.ChangeStats, target, (AbilityKeywords.Attack, 1))));
        var defender = battle.PlayFighter(battle.Opponent, attack: 1, life: 9);
        var attackerLifeWhenFired = 0;
        // The ability changes the Attack of the attacker or of the defender, depending on the
        // target, so both are watched. The handler notes the attacker's Life at that moment: still
        // 8 before the defender's hit of 1, and 7 after it. A result of 0 would mean that the
        // ability did not fire.
        foreach (var card in new[] { attacker, defender })
            card.attack.onValueChanged += (_, _, _) => attackerLifeWhenFired = attacker.Life();
        battle.Solver.FightCreature(battle.Player.photonID, attacker, defender);
        Assert.Equal(expectedAttackerLife, attackerLifeWhenFired);
    }

    [Fact]
    public void A_weapon_breaks_when_its_durability_is_used_up_and_does_not_enter_the_graveyard()
    {
        const int weaponAttack = 3, damageOnBreaking = 1;
        // A weapon's Life is its durability, so with 1 it breaks on its first attack and triggers
        // its OnDeath ability.
        var weapon = battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, weaponAttack, life: 1,
            Ability(TriggerTypes.OnDeath, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy,
                (AbilityKeywords.Life, -damageOnBreaking))));
        Assert.Equal([weapon], battle.Player.Cards(GameZonesEnum.Weapon));
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Board));

        battle.Solver.FightPlayer(battle.Player.photonID, weapon.instanceId);
        // 30 - 3 from the attack - 1 from the OnDeath ability = 26.
        Assert.Equal(StartLife - weaponAttack - damageOnBreaking, battle.Opponent.Life());
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Weapon));
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Graveyard));
    }

    [Fact]
    public void Redirect_returns_the_damage_of_a_weapon_to_its_owner()
    {
        const int weaponAttack = 3, defenderAttack = 2;
        var weapon = battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, weaponAttack, life: 2));
        var defender = battle.PlayFighter(battle.Opponent, defenderAttack, life: 9, Redirect);
        battle.Solver.FightCreature(battle.Player.photonID, weapon, defender);
        // The owner takes the defender's 2 damage and the weapon's own 3, so 30 becomes 25. The
        // defender stays at 9, and the attack still costs the weapon one of its 2 durability.
        Assert.Equal((StartLife - defenderAttack - weaponAttack, 9, 1),
            (battle.Player.Life(), defender.Life(), weapon.Life()));
    }

    [Fact]
    public void A_weapon_breaks_if_an_effect_removes_its_durability()
    {
        battle.Play(battle.Player, battle.DefineCard(CardTypesEnum.Weapon, attack: 3, life: 2));
        // The opponent casts the spell, so Hero_Enemy means battle.Player, the owner of the
        // weapon. The change of -2 uses up its durability without a fight.
        battle.PlaySpell(battle.Opponent, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy,
            (AbilityKeywords.Durability, -2));
        Assert.Empty(battle.Player.Cards(GameZonesEnum.Weapon));
    }

    [Fact]
    public void A_power_skips_effects_that_it_cannot_apply()
    {
        // Shows whether the Card_Self ability wrongly lands on a fighter: its Attack would then be
        // 9 instead of 0.
        var fighter = battle.PlayFighter(battle.Player, attack: 0, life: 1);
        var power = CreatePower(
            Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy,
                (AbilityKeywords.Life, -2)),
            // A power is not a card, so this ability has no target.
            Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, EffectTarget.Card_Self,
                (AbilityKeywords.Attack, 9)),
            // The rules do not know the effect Scry, so the power does not get this ability.
            Ability(TriggerTypes.OnPlay, AbilityEffect.Scry, EffectTarget.Hero_Player));
        battle.Solver.ActivateAbility(battle.Player, power, targetInfo: null);
        // The ability with the unknown effect is dropped when the power is created, so 2 of 3
        // remain. The one without a target is kept and does nothing, and the valid one still takes
        // 2 Life.
        Assert.Equal((2, StartLife - 2, 0), (power.abilities.Count, battle.Opponent.Life(), fighter.Attack()));
    }

    [Fact]
    public void A_power_triggers_the_abilities_of_fighters()
    {
        // The power aims at the opponent, so the fighter can gain its 1 Attack only from its own
        // OnPowercast ability.
        var fighter = battle.Play(battle.Player, battle.DefineFighter(attack: 0, life: 1,
            Ability(TriggerTypes.OnPowercast, AbilityEffect.ChangeStats, EffectTarget.Card_Self,
                (AbilityKeywords.Attack, 1))));
        var power = CreatePower(
            Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, EffectTarget.Hero_Enemy,
                (AbilityKeywords.Life, -2)));
        battle.Solver.ActivateAbility(battle.Player, power, targetInfo: null);
        Assert.Equal(1, fighter.Attack());
    }

    /// <summary>
    /// RuntimePower builds its own ability list from this data, so power.abilities can be shorter
    /// than the list of arguments.
    /// </summary>
    static RuntimePower CreatePower(params AbilityPlayfabData[] abilities) =>
        new(powerID: 3, new() { playfabData = new KorvuPowerPlayfabData { abilities = [.. abilities] } });
}
