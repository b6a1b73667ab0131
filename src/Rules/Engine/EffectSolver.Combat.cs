using System.Numerics;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>The weapon of the current attack. If it has no durability left, it breaks after the attack.</summary>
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
    /// Damages a card. Its keywords may reduce or prevent the damage. If its Life is gone, it dies immediately.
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
            ReduceDurability(attacker, weapon, defender);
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

    /// <summary>The hero attacks a fighter, and the fighter damages the hero.</summary>
    /// <returns>The damage that the hero deals.</returns>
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
        if (attacker.weapon is { } usedWeapon) ReduceDurability(attacker, usedWeapon, null);
        return damage;
    }

    /// <summary>A fighter attacks another. If one of them dies, it still deals its damage.</summary>
    /// <returns>The damage that the attacker deals.</returns>
    int FightWithCreature(PlayerInfo attacker, PlayerInfo defender, RuntimeCard attacking, RuntimeCard attacked)
    {
        attacking.attackCount++;
        var triggerFiresFirst = !IsAttackTriggerDelayed(attacking);
        if (triggerFiresFirst) FireOnAttack(attacker, attacking, defender, attacked);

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

            // If the attacker has Stealth now, an ability has given it back during the fight. This damage must not
            // remove it.
            var hasRegainedStealth = attacking.HasKeyword(CardPassivesEnum.Stealth);
            ProcessCardDamaged(attacking, counter, attacked);
            if (hasRegainedStealth && LifeOf(attacking) >= 1)
                attacking.AddKeyword(
                    (int)CardPassivesEnum.Stealth, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        }

        FireOnAttacked(defender, attacked, attacking);
        if (!triggerFiresFirst) FireOnAttack(attacker, attacking, defender, attacked);
        return damage;
    }

    /// <summary>
    /// Whether the attacker's OnAttack ability only fires after both fighters have dealt their damage.
    /// </summary>
    static bool IsAttackTriggerDelayed(RuntimeCard attacking) =>
        attacking.abilities.Find(ability => ability.triggerType == TriggerTypes.OnAttack) is
        {
            effect: NormalChangeStats,
            target: EffectTarget.Card_Enemy or EffectTarget.Card_Enemy_All
                or EffectTarget.Any_Enemy or EffectTarget.All_Enemy,
        };

    /// <summary>Reduces the durability of a weapon by 1. Without durability, the weapon breaks.</summary>
    /// <param name="attackedHero">The hero that was attacked with the weapon, if any. The weapon's ability fires before
    /// the weapon breaks.</param>
    void ReduceDurability(PlayerInfo attacker, RuntimeCard weapon, PlayerInfo? attackedHero)
    {
        weaponInUse = weapon;
        weapon.life.baseValue -= 1;
        attacker.CountForQuests(QuestTrackedStat.WeaponAttacks);
        if (attackedHero != null) FireOnAttack(attacker, weapon, attackedHero, null);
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

    /// <param name="attacked">The attacked fighter. Null if the hero is attacked.</param>
    void FireOnAttack(PlayerInfo player, RuntimeCard card, PlayerInfo defender, RuntimeCard? attacked)
    {
        if (!card.triggers.Contains(TriggerTypes.OnAttack)) return;
        var target = attacked == null ? TargetData.Hero(defender) : TargetData.Card(attacked);
        TriggerEffect<OnAttack>(player, card, static trigger => trigger.IsTrue(), target);
    }

    /// <summary>
    /// Fires the abilities of a fighter that was attacked. After an attack with a weapon, they target the hero who uses
    /// the weapon.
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
