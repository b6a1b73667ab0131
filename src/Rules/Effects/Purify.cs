namespace Korvu;

/// <summary>
/// Removes the abilities and keywords of cards, and the modifiers of their Attack and Life. Lost Life does not return.
/// </summary>
public class Purify : Effect
{
    const int MaxLostLife = 99;

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCards, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var target in targetCards)
        {
            foreach (var ability in target.abilities.ToArray()) ability.effect!.ClearEffect();
            PurifyStat(target.attack, keepsLoss: false);
            PurifyStat(target.life, keepsLoss: true);
            PurifyKeywords(target);
            target.abilities.Clear();
            target.NotifyKeywordUpdated();

            if (target.ownerPlayer == null)
                state.environment.LogError("Purify: The cards owner player is null for some reason...");
            else target.ownerPlayer.GetBoardCreature(target.instanceId)?.PlayFX("FX_Card_Trigger_Purify");
        }
    }

    static void PurifyStat(Stat stat, bool keepsLoss)
    {
        var oldValue = stat.effectiveValue;
        var modifierSum = 0;
        foreach (var modifier in stat.modifiers.Values.ToArray())
        {
            if (modifier.fromAura) continue;
            if (modifier.delay == 0) modifierSum += modifier.value;
            stat.RemoveModifier(modifier.id, invokeUpdate: false);
        }
        if (keepsLoss)
            stat.AddModifier(
                new StatModifier(
                    Math.Clamp(modifierSum, -MaxLostLife, 0), StatModifier.PERMANENT, delay: 0, fromAura: false),
                invokeUpdate: false);
        // A card whose Life is 0 dies here, so the changes above must be complete.
        stat.NotifyValueChanged(oldValue, cause: null);
    }

    static void PurifyKeywords(RuntimeCard card)
    {
        // A fighter that loses Eager must sleep, because it has Eager only in its first turn, instead of Sleep.
        if (card.FindKeyword(CardPassivesEnum.Eager) != null)
            card.AddKeywordUnconditionally(new RuntimePassive((int)CardPassivesEnum.Sleep, duration: 1, delay: 0));
        foreach (var keyword in card.keywords.FindAll(keyword => keyword.passiveId != (int)CardPassivesEnum.Sleep))
            card.RemoveKeyword(keyword, manuelUpdate: true);
    }
}
