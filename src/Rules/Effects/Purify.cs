namespace Korvu;

/// <summary>
/// Removes the abilities and keywords of cards, and all changes of their Attack and Life. Lost Life does not return.
/// </summary>
public class Purify : Effect
{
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
    /// Removes all modifiers except those of auras. The change is announced only once, at the end. Otherwise, a card
    /// could die because it has lost a bonus, but not yet a penalty.
    /// </summary>
    /// <param name="keepsLosses">Whether the stat stays reduced if the removed modifiers reduced it.</param>
    static void PurifyStat(Stat stat, bool keepsLosses)
    {
        var oldValue = stat.effectiveValue;
        var sum = 0;
        foreach (var modifier in stat.modifiers.Values.ToArray())
        {
            if (modifier.fromAura) continue;
            if (modifier.delay == 0) sum += modifier.value;
            stat.RemoveModifier(modifier.id, invokeUpdate: false);
        }
        if (keepsLosses)
            stat.AddModifier(
                new StatModifier(Math.Clamp(sum, -MaxKeptLoss, 0), StatModifier.PERMANENT, 0, false),
                invokeUpdate: false);
        stat.NotifyValueChanged(oldValue, null);
    }

    /// <summary>Removes all keywords except Sleep. A fighter that Eager kept awake falls asleep.</summary>
    static void PurifyKeywords(RuntimeCard card)
    {
        if (card.FindKeyword(CardPassivesEnum.Eager) != null)
            card.AddKeywordWithoutCheck(new RuntimePassive((int)CardPassivesEnum.Sleep, duration: 1, delay: 0));
        foreach (var keyword in card.keywords.FindAll(keyword => keyword.passiveId != (int)CardPassivesEnum.Sleep))
            card.RemoveKeyword(keyword, manuelUpdate: true);
    }
}
