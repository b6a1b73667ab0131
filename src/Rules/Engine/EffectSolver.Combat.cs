/*
 * Resolves attacks on a hero (FightPlayer) or on a fighter (FightCreature), inside an operation so
 * that card draws wait until the attack is over. Both count the attack, read attack values and
 * deal damage: heroes lose armour first, while cards can reduce or cancel damage through their
 * keywords. A fight with a fighter also deals counter-damage and fires the defender's abilities.
 * Where the attacker's abilities fire relative to the damage differs from path to path and decides
 * whether they can influence it. Weapon attacks end in FinishWeaponAttack, which shares
 * weaponNotToBreakYet with BreakWeaponIfUsedUp to control when a used-up weapon breaks.
 */
using System.Numerics;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// Set only while FinishWeaponAttack wears down this weapon and fires its abilities.
    /// BreakWeaponIfUsedUp skips it meanwhile, so the weapon is not removed too early.
    /// </summary>
    RuntimeCard? weaponNotToBreakYet;

    /// <summary>Damages a hero, with or without an attack.</summary>
    public static void ProcessAttackingPlayer(PlayerInfo attackedPlayer, int amount)
    {
        var armor = attackedPlayer.armor;
        // Armour takes what it can and life takes the rest: with 3 armour, a hit of 5 costs 3
        // armour and 2 life.
        var absorbedDamage = Math.Min(armor.effectiveValue, amount);
        var lifeDamage = amount - absorbedDamage;
        // Both values are positive only when the hit uses up the last armour and goes through to
        // life.
        if (lifeDamage > 0 && absorbedDamage > 0)
            attackedPlayer.ShowEffect("FX_Armour_Lose");

        armor.baseValue -= absorbedDamage;
        if (lifeDamage > 0) attackedPlayer.life.baseValue -= lifeDamage;
    }

    public static void ProcessCardDamaged(RuntimeCard card, int damageTaken, RuntimeCard? attackingCard)
    {
        // Block cancels the whole hit however large it is, and the early return also leaves
        // Stealth and life untouched. A hit of 0 does not use Block up.
        if (damageTaken >= 1 && card.HasKeyword(CardPassivesEnum.Block))
        {
            UseUpBlock(card);
            return;
        }

        // The reductions do not add up: a card with both keywords gets only the 1 from Tough. The
        // result can fall below 0, for example 1 - 2 = -1 with Unbreakable, which Math.Max below
        // turns into 0 so that damage never heals.
        if (card.HasKeyword(CardPassivesEnum.Tough)) damageTaken -= 1;
        else if (card.HasKeyword(CardPassivesEnum.Unbreakable)) damageTaken -= 2;
        if (card.HasKeyword(CardPassivesEnum.Stealth)) card.RemoveKeyword(CardPassivesEnum.Stealth);

        var life = card.life;
        // Must be set before baseValue changes, so that reactions to the change can already see
        // its cause.
        life.changedByCard = attackingCard;
        if (life.effectiveValue >= 1) life.baseValue -= Math.Max(damageTaken, 0);
    }

    /// <param name="attackingCardInstanceId">
    /// The id of a fighter on the board. With any other id, the player's weapon attacks.
    /// </param>
    public void FightPlayer(int attackingPlayerNetId, int attackingCardInstanceId)
    {
        var player = gameState.players[attackingPlayerNetId];
        var opponent = gameState.GetOppositePlayer(attackingPlayerNetId);
        if (opponent == null) return;

        // If the attack makes a player draw cards, the cards are drawn when this operation ends, after the attack.
        using var operation = BeginOperation();
        var damage = 0;
        // The attack value is read before the OnAttack abilities fire, so a bonus from them comes
        // too late for this hit.
        if (player.board.Find(attackingCardInstanceId) is { } fighter)
        {
            fighter.attackCountThisTurn++;
            damage = GetAttackValue(fighter);
            ProcessAttackingPlayer(opponent, damage);
            // Stealth goes before the abilities fire, so an ability that grants it again is not
            // undone.
            if (fighter.HasKeyword(CardPassivesEnum.Stealth)) fighter.RemoveKeyword(CardPassivesEnum.Stealth);
            FireAttackerAbilities(player, fighter, opponent, defender: null);
        }
        else if (player.weapon is { cardType: CardTypesEnum.Weapon } weapon)
        {
            player.attackCountThisTurn++;
            damage = GetAttackValue(weapon);
            ProcessAttackingPlayer(opponent, damage);
            FinishWeaponAttack(player, weapon, opponent);
        }
        // Counts the full attack value, including what armour absorbed, and 0 if there was neither
        // a fighter nor a weapon.
        player.CountForQuests(QuestTrackedStat.DamageDealt, damage);
    }

    public void FightCreature(int attackingPlayerNetId, RuntimeCard attackingCreature, RuntimeCard attackedCreature)
    {
        var player = gameState.players[attackingPlayerNetId];
        var opponent = gameState.GetOppositePlayer(attackingPlayerNetId);
        if (opponent == null) return;

        using var operation = BeginOperation();
        // The result is the attack value before Tough or Unbreakable reduce it, or 0 if Block
        // stopped the attack.
        var damage = attackingCreature.cardType == CardTypesEnum.Weapon
            ? AttackWithWeapon(player, opponent, attackingCreature, attackedCreature)
            : AttackWithFighter(player, opponent, attackingCreature, attackedCreature);

        player.CountForQuests(QuestTrackedStat.DamageDealt, damage);
        if (damage >= 1
            && attackedCreature.HasKeyword(CardPassivesEnum.Guardian)
            && attackedCreature.ownerPlayer!.photonID == gameState.GetLocalPlayer()?.photonID)
            environment.UpdateQuestData(QuestTrackedStat.HaveGuardianMinionsTakeDamageXTimes, 1);
    }

    int AttackWithWeapon(PlayerInfo player, PlayerInfo opponent, RuntimeCard weapon, RuntimeCard defender)
    {
        player.attackCountThisTurn++;
        // Fires before the attack values are read, so changes made by these abilities already
        // count in this fight.
        FireAttackerAbilities(player, weapon, opponent, defender);
        var damage = GetAttackValue(weapon);
        var counterDamage = GetAttackValue(defender);

        // Redirect sends the whole hit back on top of the counter-damage: a weapon with 3 attack
        // against a defender with 2 costs the attacking hero 5, and the defender takes nothing.
        if (defender.HasKeyword(CardPassivesEnum.Redirect))
        {
            defender.RemoveKeyword(CardPassivesEnum.Redirect);
            counterDamage += damage;
        }
        else if (defender.HasKeyword(CardPassivesEnum.Block))
        {
            UseUpBlock(defender);
            damage = 0;
        }
        else
        {
            ProcessCardDamaged(defender, damage, weapon);
            // Life is checked after the damage, so a defender saved by Tough or Unbreakable does
            // not count as killed.
            if (GetLifeValue(defender) <= 0) FireOnKill(player, weapon, target: null);
        }

        // The hero who wields the weapon takes the counter-damage, even if the defender has just
        // died, because the value was read beforehand.
        ProcessAttackingPlayer(player, counterDamage);
        FireDefenderAbilities(opponent, defender, weapon);
        // The weapon is looked up again because abilities may have removed it during the fight.
        if (player.weapon is { } currentWeapon) FinishWeaponAttack(player, currentWeapon, attackedHero: null);
        return damage;
    }

    int AttackWithFighter(PlayerInfo player, PlayerInfo opponent, RuntimeCard attacker, RuntimeCard defender)
    {
        attacker.attackCountThisTurn++;
        // Decided once, before anything fires, so that changes to the attacker during the fight
        // cannot make its abilities fire twice or not at all.
        var firesAbilitiesAfterDamage = FiresAbilitiesAfterDamage(attacker);
        if (!firesAbilitiesAfterDamage) FireAttackerAbilities(player, attacker, opponent, defender);

        var damage = GetAttackValue(attacker);
        var counterDamage = GetAttackValue(defender);
        if (attacker.HasKeyword(CardPassivesEnum.Stealth)) attacker.RemoveKeyword(CardPassivesEnum.Stealth);

        if (defender.HasKeyword(CardPassivesEnum.Redirect))
        {
            defender.RemoveKeyword(CardPassivesEnum.Redirect);
            counterDamage += damage;
        }
        else if (defender.HasKeyword(CardPassivesEnum.Block))
        {
            // An attacker with 0 attack leaves Block in place, as in ProcessCardDamaged.
            if (damage >= 1) UseUpBlock(defender);
            damage = 0;
        }
        else
        {
            // The damage has not been dealt yet, so it is subtracted here to look ahead. The
            // abilities fire while the defender is still untouched by this hit and can be their
            // target.
            if (GetLifeValue(defender) - damage <= 0) FireOnKill(player, attacker, TargetData.Card(defender));
            ProcessCardDamaged(defender, damage, attacker);
        }

        // The attacker has lost its Stealth above. If an ability has given it back since then, the damage must not
        // remove it again.
        var hasRegainedStealth = attacker.HasKeyword(CardPassivesEnum.Stealth);
        ProcessCardDamaged(attacker, counterDamage, defender);
        if (hasRegainedStealth && GetLifeValue(attacker) >= 1)
            attacker.AddKeyword(
                (int)CardPassivesEnum.Stealth, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);

        FireDefenderAbilities(opponent, defender, attacker);
        if (firesAbilitiesAfterDamage) FireAttackerAbilities(player, attacker, opponent, defender);
        return damage;
    }

    /// <summary>
    /// True if the first OnAttack ability changes stats of enemies. Such a change then lands after
    /// both attack values have been used, so it cannot alter the current exchange. Later OnAttack
    /// abilities are not examined, and without one the result is false.
    /// </summary>
    static bool FiresAbilitiesAfterDamage(RuntimeCard attacker) =>
        attacker.abilities.Find(ability => ability.triggerType == TriggerTypes.OnAttack) is
        {
            effect: NormalChangeStats,
            target: EffectTarget.Card_Enemy or EffectTarget.Card_Enemy_All
                or EffectTarget.Any_Enemy or EffectTarget.All_Enemy,
        };

    /// <param name="attackedHero">
    /// Null if the weapon has attacked a fighter. The weapon's OnAttack abilities have then already fired.
    /// </param>
    void FinishWeaponAttack(PlayerInfo player, RuntimeCard weapon, PlayerInfo? attackedHero)
    {
        // Must come before the loss of life, which could otherwise break the weapon before its
        // abilities have fired.
        weaponNotToBreakYet = weapon;
        weapon.life.baseValue -= 1;
        player.CountForQuests(QuestTrackedStat.WeaponAttacks);
        if (attackedHero != null) FireAttackerAbilities(player, weapon, attackedHero, defender: null);
        weaponNotToBreakYet = null;
        // Checked last, so an ability that raises the weapon's life from 0 to 1 saves it.
        if (GetLifeValue(weapon) <= 0) BreakWeapon(weapon);
    }

    void BreakWeapon(RuntimeCard weapon)
    {
        var owner = weapon.ownerPlayer!;
        // The OnDeath abilities fire while the weapon is still equipped. It is then removed
        // without a move to the graveyard.
        FireOnDeath(weapon);
        owner.weapons.RemoveCard(weapon);
    }

    static void UseUpBlock(RuntimeCard card)
    {
        card.ownerPlayer!.CountForQuests(QuestTrackedStat.HaveFightersBlockXTimes);
        card.RemoveKeyword(CardPassivesEnum.Block);
    }

    void FireAttackerAbilities(PlayerInfo player, RuntimeCard attacker, PlayerInfo opponent, RuntimeCard? defender)
    {
        if (!attacker.triggers.Contains(TriggerTypes.OnAttack)) return;
        // Without a defender, the attack was aimed at the hero, who becomes the target of the
        // abilities.
        var target = defender == null ? TargetData.Hero(opponent) : TargetData.Card(defender);
        TriggerEffect<OnAttack>(player, attacker, static trigger => trigger.IsTrue(), target);
    }

    void FireDefenderAbilities(PlayerInfo defendingPlayer, RuntimeCard defender, RuntimeCard attacker)
    {
        // TriggerTypes.OnDamaged stands for every attack on the card, even for an attack without damage.
        if (!defender.triggers.Contains(TriggerTypes.OnDamaged)) return;
        var target = TargetData.Card(attacker);
        // If the attacker is a weapon, the abilities target the hero who uses the weapon.
        target.targetPlayer = attacker.cardType == CardTypesEnum.Weapon;
        TriggerEffect<OnAttacked>(defendingPlayer, defender, static trigger => trigger.IsTrue(), target);
    }

    void FireOnKill(PlayerInfo player, RuntimeCard killer, TargetData? target) =>
        TriggerEffect<OnKillTrigger, object?>(
            TriggerTypes.Deathblow, player, killer, argument: null,
            static (trigger, killer, _) => trigger.IsTrue(killer), target);

    internal static int GetAttackValue(RuntimeCard card) => card.attack.effectiveValue;

    static int GetLifeValue(RuntimeCard card) => card.life.effectiveValue;
}
