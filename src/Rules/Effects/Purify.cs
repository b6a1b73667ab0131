namespace Korvu;

/// <summary>Removes the abilities and keywords of cards, and all bonuses to their Attack and Life.</summary>
public class Purify : Effect
{
    /// <summary>The largest loss of Life that remains after the effect.</summary>
    const int MaxKeptLoss = 99;

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCards, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var target in targetCards)
        {
            foreach (var ability in target.abilities.ToArray()) ability.effect!.ClearEffect();
            PurifyStat(target.attack, keepsLosses: false);
            PurifyStat(target.life, keepsLosses: true);
            PurifyKeywords(target);
            target.abilities.Clear();
            target.NotifyKeywordUpdated();

            if (target.ownerPlayer == null)
                state.environment.LogError("Purify: The cards owner player is null for some reason...");
            else target.ownerPlayer.GetBoardCreature(target.instanceId)?.PlayFX("FX_Card_Trigger_Purify");
        }
    }

    /// <summary>
    /// Removes all modifiers except those of auras. The change is only announced at the end, because a card could die
    /// between the removal of a bonus and the removal of a penalty.
    /// </summary>
    static void PurifyStat(Stat stat, bool keepsLosses)
    {
        var before = stat.effectiveValue;
        var sum = 0;
        foreach (var modifier in stat.modifiers.Values.ToArray())
        {
            if (modifier.fromAura) continue;
            if (modifier.delay == 0) sum += modifier.value;
            stat.RemoveModifier(modifier.id, invokeUpdate: false);
        }
        if (keepsLosses)
            stat.AddModifier(
                new StatModifier(Math.Clamp(sum, -MaxKeptLoss, 0), StatModifier.PERMANENT, 0, false), invokeUpdate: false);
        stat.NotifyValueChanged(before, null);
    }

    /// <summary>A fighter that was only awake because of Eager falls asleep. Sleeping fighters stay asleep.</summary>
    static void PurifyKeywords(RuntimeCard card)
    {
        if (card.FindKeyword(CardPassivesEnum.Eager) != null)
            card.AddToKeywords(new RuntimePassive((int)CardPassivesEnum.Sleep, duration: 1, delay: 0));
        foreach (var keyword in card.keywords.FindAll(keyword => keyword.passiveId != (int)CardPassivesEnum.Sleep))
            card.RemoveKeyword(keyword, manuelUpdate: true);
    }
}
