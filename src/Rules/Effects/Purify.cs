namespace Korvu;

/// <summary>Strips a card of its abilities, its keywords and what others have added to its numbers.</summary>
public class Purify : Effect
{
    /// <summary>The most damage that a card keeps.</summary>
    const int MostKept = 99;

    public override void ResolveCardTarget(GameState state, List<RuntimeCard> targetCards, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var target in targetCards)
        {
            foreach (var ability in target.abilities.ToArray()) ability.effect!.ClearEffect();
            PurifyStat(target.attack, keepsLosses: false);
            PurifyStat(target.life, keepsLosses: true);
            PurifyKeywords(target);
            target.abilities.Clear();
            target.NotifyKeywordUpdated();

            if (target.ownerPlayer == null) state.environment.LogError("Purify: The cards owner player is null for some reason...");
            else target.ownerPlayer.GetBoardCreature(target.instanceId)?.PlayFX("FX_Card_Trigger_Purify");
        }
    }

    /// <summary>
    /// Takes everything off but auras, in one step: a card must not die of the moment between losing a gain and losing a loss.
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
            stat.AddModifier(new StatModifier(Math.Clamp(sum, -MostKept, 0), StatModifier.PERMANENT, 0, false), invokeUpdate: false);
        stat.NotifyValueChanged(before, null);
    }

    /// <summary>An Eager card falls asleep; one that sleeps goes on sleeping.</summary>
    static void PurifyKeywords(RuntimeCard card)
    {
        if (card.FindKeyword(CardPassivesEnum.Eager) != null)
            card.Hold(new RuntimePassive((int)CardPassivesEnum.Sleep, duration: 1, delay: 0));
        foreach (var keyword in card.keywords.FindAll(keyword => keyword.passiveId != (int)CardPassivesEnum.Sleep))
            card.RemoveKeyword(keyword, manuelUpdate: true);
    }
}
