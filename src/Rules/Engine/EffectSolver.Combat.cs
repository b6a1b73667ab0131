using System.Numerics;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>The weapon of the attack in progress. If it is worn out, it breaks after the attack.</summary>
    RuntimeCard? weaponInUse;

    /// <summary>Damages a hero. Armour is lost before Life.</summary>
    public static void ProcessAttackingPlayer(PlayerInfo attackedPlayer, int amount)
    {
        var armor = attackedPlayer.armor;
        var absorbed = Math.Min(armor.effectiveValue, amount);
        var pierced = amount - absorbed;
        if (pierced > 0 && absorbed > 0)
            attackedPlayer.Emit("FX_Armour_Lose");

        armor.baseValue -= absorbed;
        if (pierced > 0) attackedPlayer.life.baseValue -= pierced;
    }

    /// <summary>
    /// Damages a card. Its keywords may reduce or prevent the damage. If its Life is gone, it dies at once.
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

    /// <summary>Attacks the enemy hero: with a fighter, or with the hero's weapon if no fighter has this id.</summary>
    public void FightPlayer(int attackingPlayerNetId, int attackingCardInstanceId)
    {
        var attacker = gameState.players[attackingPlayerNetId];
        var defender = gameState.GetOppositePlayer(attackingPlayerNetId);
        if (defender == null) return;

        using var operation = BeginOperation();
        var attack = 0;
        if (attacker.board.Find(attackingCardInstanceId) is { } creature)
        {
            creature.attackCount++;
            attack = AttackOf(creature);
            ProcessAttackingPlayer(defender, attack);
            if (creature.HasKeyword(CardPassivesEnum.Stealth)) creature.RemoveKeyword(CardPassivesEnum.Stealth);
            FireOnAttack(attacker, creature, defender, null);
        }
        else if (attacker.weapon is { cardType: CardTypesEnum.Weapon } weapon)
        {
            attacker.attackCount++;
            attack = AttackOf(weapon);
            ProcessAttackingPlayer(defender, attack);
            WearWeapon(attacker, weapon, defender);
        }
        attacker.CountForQuests(QuestTrackedStat.DamageDealt, attack);
    }

    /// <summary>Attacks an enemy fighter: with a fighter, or with the hero's weapon.</summary>
    public void FightCreature(int attackingPlayerNetId, RuntimeCard attackingCreature, RuntimeCard attackedCreature)
    {
        var attacker = gameState.players[attackingPlayerNetId];
        var defender = gameState.GetOppositePlayer(attackingPlayerNetId);
        if (defender == null) return;

        using var operation = BeginOperation();
        var damage = attackingCreature.cardType == CardTypesEnum.Weapon
            ? FightWithWeapon(attacker, defender, attackingCreature, attackedCreature)
            : FightWithCreature(attacker, defender, attackingCreature, attackedCreature);

        attacker.CountForQuests(QuestTrackedStat.DamageDealt, damage);
        if (damage >= 1
            && attackedCreature.HasKeyword(CardPassivesEnum.Guardian)
            && attackedCreature.ownerPlayer!.photonID == gameState.GetLocalPlayer()?.photonID)
            environment.UpdateQuestData(QuestTrackedStat.HaveGuardianMinionsTakeDamageXTimes, 1);
    }

    /// <summary>The hero attacks a fighter and takes the damage that the fighter does.</summary>
    /// <returns>The damage that the hero has done.</returns>
    int FightWithWeapon(PlayerInfo attacker, PlayerInfo defender, RuntimeCard weapon, RuntimeCard attacked)
    {
        attacker.attackCount++;
        FireOnAttack(attacker, weapon, defender, attacked);
        var damage = AttackOf(weapon);
        var counter = AttackOf(attacked);

        if (attacked.HasKeyword(CardPassivesEnum.Redirect))
        {
            attacked.RemoveKeyword(CardPassivesEnum.Redirect);
            counter = AttackOf(attacked) + damage;
        }
        else if (attacked.HasKeyword(CardPassivesEnum.Block))
        {
            UseBlock(attacked);
            damage = 0;
        }
        else
        {
            ProcessCardDamaged(attacked, damage, weapon);
            if (LifeOf(attacked) <= 0) FireOnKill(attacker, weapon, null);
        }

        ProcessAttackingPlayer(attacker, counter);
        FireOnAttacked(defender, attacked, weapon);
        if (attacker.weapon is { } worn) WearWeapon(attacker, worn, null);
        return damage;
    }

    /// <summary>Two fighters fight. Both do the damage that they would have done before the fight.</summary>
    /// <returns>The damage that the attacker has done.</returns>
    int FightWithCreature(PlayerInfo attacker, PlayerInfo defender, RuntimeCard attacking, RuntimeCard attacked)
    {
        attacking.attackCount++;
        var attacksFirst = !AttackTriggerWaits(attacking);
        if (attacksFirst) FireOnAttack(attacker, attacking, defender, attacked);

        var damage = AttackOf(attacking);
        var counter = AttackOf(attacked);
        if (attacking.HasKeyword(CardPassivesEnum.Stealth)) attacking.RemoveKeyword(CardPassivesEnum.Stealth);

        if (attacked.HasKeyword(CardPassivesEnum.Redirect))
        {
            attacked.RemoveKeyword(CardPassivesEnum.Redirect);
            ProcessCardDamaged(attacking, damage + AttackOf(attacked), attacked);
        }
        else
        {
            if (attacked.HasKeyword(CardPassivesEnum.Block))
            {
                if (AttackOf(attacking) >= 1) UseBlock(attacked);
                damage = 0;
            }
            else
            {
                if (LifeOf(attacked) - damage <= 0) FireOnKill(attacker, attacking, TargetData.Card(attacked));
                ProcessCardDamaged(attacked, damage, attacking);
            }

            // If the attacker has Stealth by now, an ability gave it back during the fight. The damage must not remove
            // it.
            var hidAgain = attacking.HasKeyword(CardPassivesEnum.Stealth);
            ProcessCardDamaged(attacking, counter, attacked);
            if (hidAgain && LifeOf(attacking) >= 1)
                attacking.AddKeyword(
                    (int)CardPassivesEnum.Stealth, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        }

        FireOnAttacked(defender, attacked, attacking);
        if (!attacksFirst) FireOnAttack(attacker, attacking, defender, attacked);
        return damage;
    }

    /// <summary>Whether the attacker's OnAttack ability waits until both have done their damage.</summary>
    static bool AttackTriggerWaits(RuntimeCard attacking) =>
        attacking.abilities.Find(ability => ability.triggerType == TriggerTypes.OnAttack) is
        {
            effect: NormalChangeStats,
            target: EffectTarget.Card_Enemy or EffectTarget.Card_Enemy_All
                or EffectTarget.Any_Enemy or EffectTarget.All_Enemy,
        };

    /// <summary>Uses a weapon up by 1. If that was the last use, the weapon breaks.</summary>
    /// <param name="struckHero">The hero whom the weapon has hit, if any. Its ability fires before it breaks.</param>
    void WearWeapon(PlayerInfo attacker, RuntimeCard weapon, PlayerInfo? struckHero)
    {
        weaponInUse = weapon;
        weapon.life.baseValue -= 1;
        attacker.CountForQuests(QuestTrackedStat.WeaponAttacks);
        if (struckHero != null) FireOnAttack(attacker, weapon, struckHero, null);
        weaponInUse = null;
        if (LifeOf(weapon) <= 0) BreakWeapon(weapon);
    }

    /// <summary>Removes a weapon. Unlike a fighter, it does not go to the graveyard.</summary>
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

    /// <param name="attacked">The fighter who is attacked. Null for the hero.</param>
    void FireOnAttack(PlayerInfo player, RuntimeCard card, PlayerInfo defender, RuntimeCard? attacked)
    {
        if (!card.triggers.Contains(TriggerTypes.OnAttack)) return;
        var target = attacked == null ? TargetData.Hero(defender) : TargetData.Card(attacked);
        TriggerEffect<OnAttack>(player, card, static trigger => trigger.IsTrue(), target);
    }

    /// <summary>
    /// Fires abilities of a fighter who has been attacked. If it was by a weapon, they are aimed at the hero who holds
    /// it.
    /// </summary>
    void FireOnAttacked(PlayerInfo player, RuntimeCard card, RuntimeCard attacking)
    {
        if (!card.triggers.Contains(TriggerTypes.OnDamaged)) return;
        var target = TargetData.Card(attacking);
        target.targetPlayer = attacking.cardType == CardTypesEnum.Weapon;
        TriggerEffect<OnAttacked>(player, card, static trigger => trigger.IsTrue(), target);
    }

    void FireOnKill(PlayerInfo player, RuntimeCard card, TargetData? target) =>
        TriggerEffect<OnKillTrigger, bool>(
            TriggerTypes.Deathblow, player, card, true, static (trigger, card, _) => trigger.IsTrue(card), target);

    internal static int AttackOf(RuntimeCard card) => card.attack.effectiveValue;

    static int LifeOf(RuntimeCard card) => card.life.effectiveValue;
}
