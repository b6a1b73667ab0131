using System.Numerics;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>The weapon of the attack in progress; it breaks when the attack is over, not before.</summary>
    RuntimeCard? swungWeapon;

    /// <summary>Damages a hero, armour first.</summary>
    public static void ProcessAttackingPlayer(PlayerInfo attackedPlayer, int amount)
    {
        var armor = attackedPlayer.armor;
        var absorbed = Math.Min(armor.effectiveValue, amount);
        var pierced = amount - absorbed;
        if (pierced > 0 && absorbed > 0 && attackedPlayer.avatar is { } avatar)
            attackedPlayer.environment.EmitFX("FX_Armour_Lose", avatar.position, avatar, Quaternion.Identity, Vector3.Zero);

        armor.baseValue -= absorbed;
        if (pierced > 0) attackedPlayer.life.baseValue -= pierced;
    }

    /// <summary>Damages a card, as far as its keywords let it. A death happens inside.</summary>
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

    /// <summary>An attack on the enemy hero by a creature on the board, or else by the equipped weapon.</summary>
    public void FightPlayer(int attackingPlayerNetId, int attackingCardInstanceId)
    {
        var attacker = gameState.players[attackingPlayerNetId];
        var defender = gameState.GetOppositePlayer(attackingPlayerNetId);
        if (defender == null) return;

        using var operation = BeginOperation();
        var attack = 0;
        if (attacker.board.Find(attackingCardInstanceId) is { } creature)
        {
            creature.blows++;
            attack = AttackOf(creature);
            ProcessAttackingPlayer(defender, attack);
            if (creature.HasKeyword(CardPassivesEnum.Stealth)) creature.RemoveKeyword(CardPassivesEnum.Stealth);
            FireOnAttack(attacker, creature, defender, null);
        }
        else if (attacker.weapon is { cardType: CardTypesEnum.Weapon } weapon)
        {
            attacker.blows++;
            attack = AttackOf(weapon);
            ProcessAttackingPlayer(defender, attack);
            WearWeapon(attacker, weapon, defender);
        }
        attacker.CountForQuests(QuestTrackedStat.DamageDealt, attack);
    }

    /// <summary>A fight against an enemy creature, by a creature or by the hero with the weapon.</summary>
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

    /// <summary>Answers with the damage that was dealt. The hero takes what comes back.</summary>
    int FightWithWeapon(PlayerInfo attacker, PlayerInfo defender, RuntimeCard weapon, RuntimeCard attacked)
    {
        attacker.blows++;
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

    /// <summary>Answers with the damage that was dealt. Both strike with the values from before the fight.</summary>
    int FightWithCreature(PlayerInfo attacker, PlayerInfo defender, RuntimeCard attacking, RuntimeCard attacked)
    {
        attacking.blows++;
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

            // Only a trigger of this very fight can have hidden it again, and then it stays hidden.
            var hidAgain = attacking.HasKeyword(CardPassivesEnum.Stealth);
            ProcessCardDamaged(attacking, counter, attacked);
            if (hidAgain && LifeOf(attacking) >= 1)
                attacking.AddKeyword((int)CardPassivesEnum.Stealth, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        }

        FireOnAttacked(defender, attacked, attacking);
        if (!attacksFirst) FireOnAttack(attacker, attacking, defender, attacked);
        return damage;
    }

    /// <summary>A change of stats aimed at the enemy comes after the blows.</summary>
    static bool AttackTriggerWaits(RuntimeCard attacking) =>
        attacking.abilities.Find(ability => ability.triggerType == TriggerTypes.OnAttack) is
        {
            effect: NormalChangeStats,
            target: EffectTarget.Card_Enemy or EffectTarget.Card_Enemy_All or EffectTarget.Any_Enemy or EffectTarget.All_Enemy,
        };

    /// <summary>Takes one use off a weapon, and the weapon away when it was the last.</summary>
    /// <param name="struckHero">A hero whom it has struck; what the weapon does then comes before it breaks.</param>
    void WearWeapon(PlayerInfo attacker, RuntimeCard weapon, PlayerInfo? struckHero)
    {
        swungWeapon = weapon;
        weapon.life.baseValue -= 1;
        attacker.CountForQuests(QuestTrackedStat.WeaponAttacks);
        if (struckHero != null) FireOnAttack(attacker, weapon, struckHero, null);
        swungWeapon = null;
        if (LifeOf(weapon) <= 0) BreakWeapon(weapon);
    }

    /// <summary>A broken weapon leaves play without a graveyard.</summary>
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

    /// <param name="attacked">The defender's creature; none where the attack is on the hero.</param>
    void FireOnAttack(PlayerInfo player, RuntimeCard card, PlayerInfo defender, RuntimeCard? attacked)
    {
        if (!card.triggers.Contains(TriggerTypes.OnAttack)) return;
        var target = attacked == null ? TargetData.Hero(defender) : TargetData.Card(attacked);
        TriggerEffect<OnAttack>(player, card, static trigger => trigger.IsTrue(), target);
    }

    /// <summary>A blow with a weapon is answered to the hero who swings it.</summary>
    void FireOnAttacked(PlayerInfo player, RuntimeCard card, RuntimeCard attacking)
    {
        if (!card.triggers.Contains(TriggerTypes.OnDamaged)) return;
        var target = TargetData.Card(attacking);
        target.targetPlayer = attacking.cardType == CardTypesEnum.Weapon;
        TriggerEffect<OnAttacked>(player, card, static trigger => trigger.IsTrue(), target);
    }

    void FireOnKill(PlayerInfo player, RuntimeCard card, TargetData? target) =>
        TriggerEffect<OnKillTrigger, bool>(TriggerTypes.Deathblow, player, card, true, static (trigger, card, _) => trigger.IsTrue(card), target);

    internal static int AttackOf(RuntimeCard card) => card.attack.effectiveValue;

    static int LifeOf(RuntimeCard card) => card.life.effectiveValue;
}
