using System.Numerics;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// The weapon in <see cref="FinishWeaponAttack"/>. Until that method ends, nothing else may break the weapon.
    /// </summary>
    RuntimeCard? weaponInUse;

    /// <summary>Damages a hero. Armour is lost before Life.</summary>
    public static void ProcessAttackingPlayer(PlayerInfo attackedPlayer, int amount)
    {
        var armor = attackedPlayer.armor;
        var absorbed = Math.Min(armor.effectiveValue, amount);
        var lifeDamage = amount - absorbed;
        if (lifeDamage > 0 && absorbed > 0)
            attackedPlayer.ShowEffect("FX_Armour_Lose");

        armor.baseValue -= absorbed;
        if (lifeDamage > 0) attackedPlayer.life.baseValue -= lifeDamage;
    }

    /// <summary>
    /// Damages a card. Its keywords may reduce or prevent the damage. If no Life is left, the card dies immediately.
    /// </summary>
    public static void ProcessCardDamaged(RuntimeCard card, int damageTaken, RuntimeCard? attackingCard)
    {
        if (damageTaken >= 1 && card.HasKeyword(CardPassivesEnum.Block))
        {
            UseBlock(card);
            return;
        }

        if (card.HasKeyword(CardPassivesEnum.Tough)) damageTaken -= 1;
        else if (card.HasKeyword(CardPassivesEnum.Unbreakable)) damageTaken -= 2;
        if (card.HasKeyword(CardPassivesEnum.Stealth)) card.RemoveKeyword(CardPassivesEnum.Stealth);

        var life = card.life;
        life.changedByCard = attackingCard;
        if (life.effectiveValue >= 1) life.baseValue -= Math.Max(damageTaken, 0);
    }

    /// <summary>
    /// Attacks the enemy hero with the fighter that has this id. If there is none, attacks with the player's weapon.
    /// </summary>
    public void FightPlayer(int attackingPlayerNetId, int attackingCardInstanceId)
    {
        var player = gameState.players[attackingPlayerNetId];
        var enemy = gameState.GetOppositePlayer(attackingPlayerNetId);
        if (enemy == null) return;

        using var operation = BeginOperation();
        var damage = 0;
        if (player.board.Find(attackingCardInstanceId) is { } fighter)
        {
            fighter.attackCount++;
            damage = AttackOf(fighter);
            ProcessAttackingPlayer(enemy, damage);
            if (fighter.HasKeyword(CardPassivesEnum.Stealth)) fighter.RemoveKeyword(CardPassivesEnum.Stealth);
            FireAttackerAbilities(player, fighter, enemy, null);
        }
        else if (player.weapon is { cardType: CardTypesEnum.Weapon } weapon)
        {
            player.attackCount++;
            damage = AttackOf(weapon);
            ProcessAttackingPlayer(enemy, damage);
            FinishWeaponAttack(player, weapon, enemy);
        }
        player.CountForQuests(QuestTrackedStat.DamageDealt, damage);
    }

    /// <summary>Attacks an enemy fighter with a fighter or a weapon.</summary>
    public void FightCreature(int attackingPlayerNetId, RuntimeCard attackingCreature, RuntimeCard attackedCreature)
    {
        var player = gameState.players[attackingPlayerNetId];
        var enemy = gameState.GetOppositePlayer(attackingPlayerNetId);
        if (enemy == null) return;

        using var operation = BeginOperation();
        var damage = attackingCreature.cardType == CardTypesEnum.Weapon
            ? AttackWithWeapon(player, enemy, attackingCreature, attackedCreature)
            : AttackWithFighter(player, enemy, attackingCreature, attackedCreature);

        player.CountForQuests(QuestTrackedStat.DamageDealt, damage);
        if (damage >= 1
            && attackedCreature.HasKeyword(CardPassivesEnum.Guardian)
            && attackedCreature.ownerPlayer!.photonID == gameState.GetLocalPlayer()?.photonID)
            environment.UpdateQuestData(QuestTrackedStat.HaveGuardianMinionsTakeDamageXTimes, 1);
    }

    /// <summary>The player's hero attacks a fighter, and the fighter damages the hero.</summary>
    /// <returns>The damage that the hero deals.</returns>
    int AttackWithWeapon(PlayerInfo player, PlayerInfo enemy, RuntimeCard weapon, RuntimeCard defender)
    {
        player.attackCount++;
        FireAttackerAbilities(player, weapon, enemy, defender);
        var damage = AttackOf(weapon);
        var counterDamage = AttackOf(defender);

        if (defender.HasKeyword(CardPassivesEnum.Redirect))
        {
            defender.RemoveKeyword(CardPassivesEnum.Redirect);
            counterDamage = AttackOf(defender) + damage;
        }
        else if (defender.HasKeyword(CardPassivesEnum.Block))
        {
            UseBlock(defender);
            damage = 0;
        }
        else
        {
            ProcessCardDamaged(defender, damage, weapon);
            if (LifeOf(defender) <= 0) FireOnKill(player, weapon, null);
        }

        ProcessAttackingPlayer(player, counterDamage);
        FireDefenderAbilities(enemy, defender, weapon);
        if (player.weapon is { } usedWeapon) FinishWeaponAttack(player, usedWeapon, null);
        return damage;
    }

    /// <summary>A fighter attacks another one. Both deal their damage, even if one of them dies.</summary>
    /// <returns>The damage that the attacker deals.</returns>
    int AttackWithFighter(PlayerInfo player, PlayerInfo enemy, RuntimeCard attacker, RuntimeCard defender)
    {
        attacker.attackCount++;
        var triggerFiresFirst = !IsAttackTriggerDelayed(attacker);
        if (triggerFiresFirst) FireAttackerAbilities(player, attacker, enemy, defender);

        var damage = AttackOf(attacker);
        var counterDamage = AttackOf(defender);
        if (attacker.HasKeyword(CardPassivesEnum.Stealth)) attacker.RemoveKeyword(CardPassivesEnum.Stealth);

        if (defender.HasKeyword(CardPassivesEnum.Redirect))
        {
            defender.RemoveKeyword(CardPassivesEnum.Redirect);
            ProcessCardDamaged(attacker, damage + AttackOf(defender), defender);
        }
        else
        {
            if (defender.HasKeyword(CardPassivesEnum.Block))
            {
                if (AttackOf(attacker) >= 1) UseBlock(defender);
                damage = 0;
            }
            else
            {
                if (LifeOf(defender) - damage <= 0) FireOnKill(player, attacker, TargetData.Card(defender));
                ProcessCardDamaged(defender, damage, attacker);
            }

            // An ability may have given Stealth back to the attacker. The counter-damage removes it, so it is added
            // again afterwards.
            var hasRegainedStealth = attacker.HasKeyword(CardPassivesEnum.Stealth);
            ProcessCardDamaged(attacker, counterDamage, defender);
            if (hasRegainedStealth && LifeOf(attacker) >= 1)
                attacker.AddKeyword(
                    (int)CardPassivesEnum.Stealth, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        }

        FireDefenderAbilities(enemy, defender, attacker);
        if (!triggerFiresFirst) FireAttackerAbilities(player, attacker, enemy, defender);
        return damage;
    }

    /// <summary>
    /// Whether the attacker's OnAttack ability only fires after both fighters have dealt their damage.
    /// </summary>
    static bool IsAttackTriggerDelayed(RuntimeCard attacker) =>
        attacker.abilities.Find(ability => ability.triggerType == TriggerTypes.OnAttack) is
        {
            effect: NormalChangeStats,
            target: EffectTarget.Card_Enemy or EffectTarget.Card_Enemy_All
                or EffectTarget.Any_Enemy or EffectTarget.All_Enemy,
        };

    /// <summary>Reduces the weapon's durability by 1 after an attack. If none is left, the weapon breaks.</summary>
    /// <param name="attackedHero">The target of the weapon's OnAttack abilities. Null if these have fired.</param>
    void FinishWeaponAttack(PlayerInfo player, RuntimeCard weapon, PlayerInfo? attackedHero)
    {
        weaponInUse = weapon;
        weapon.life.baseValue -= 1;
        player.CountForQuests(QuestTrackedStat.WeaponAttacks);
        if (attackedHero != null) FireAttackerAbilities(player, weapon, attackedHero, null);
        weaponInUse = null;
        if (LifeOf(weapon) <= 0) BreakWeapon(weapon);
    }

    /// <summary>Removes a weapon. Unlike a fighter, a weapon does not go to the graveyard.</summary>
    void BreakWeapon(RuntimeCard weapon)
    {
        var owner = weapon.ownerPlayer!;
        FireOnDeath(weapon);
        owner.weapons.RemoveCard(weapon);
    }

    static void UseBlock(RuntimeCard card)
    {
        card.ownerPlayer!.CountForQuests(QuestTrackedStat.HaveFightersBlockXTimes);
        card.RemoveKeyword(CardPassivesEnum.Block);
    }

    /// <param name="defender">The attacked fighter. Null if the enemy hero is attacked.</param>
    void FireAttackerAbilities(PlayerInfo player, RuntimeCard attacker, PlayerInfo enemy, RuntimeCard? defender)
    {
        if (!attacker.triggers.Contains(TriggerTypes.OnAttack)) return;
        var target = defender == null ? TargetData.Hero(enemy) : TargetData.Card(defender);
        TriggerEffect<OnAttack>(player, attacker, static trigger => trigger.IsTrue(), target);
    }

    /// <summary>
    /// Fires the abilities of an attacked fighter. They target the attacker. If the attacker is a weapon, they target
    /// the hero who uses it.
    /// </summary>
    void FireDefenderAbilities(PlayerInfo player, RuntimeCard defender, RuntimeCard attacker)
    {
        if (!defender.triggers.Contains(TriggerTypes.OnDamaged)) return;
        var target = TargetData.Card(attacker);
        target.targetPlayer = attacker.cardType == CardTypesEnum.Weapon;
        TriggerEffect<OnAttacked>(player, defender, static trigger => trigger.IsTrue(), target);
    }

    void FireOnKill(PlayerInfo player, RuntimeCard card, TargetData? target) =>
        TriggerEffect<OnKillTrigger, bool>(
            TriggerTypes.Deathblow, player, card, true, static (trigger, card, _) => trigger.IsTrue(card), target);

    internal static int AttackOf(RuntimeCard card) => card.attack.effectiveValue;

    static int LifeOf(RuntimeCard card) => card.life.effectiveValue;
}
