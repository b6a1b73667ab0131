namespace Korvu;

/// <summary>Copies Attack, Life or keywords from the target to the card with the ability.</summary>
public class Copy : Effect
{
    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card == null) return;
        foreach (var target in targetCard)
        {
            if (abilityData.Has(AbilityKeywords.Attack)) CopyStat(CardStatsEnum.Attack, target, card);
            if (abilityData.Has(AbilityKeywords.Life)) CopyStat(CardStatsEnum.Life, target, card);
            if (abilityData.Has(AbilityKeywords.Passive)) CopyKeywords(target, card);
        }
    }

    static void CopyStat(CardStatsEnum kind, RuntimeCard from, RuntimeCard to)
    {
        var stat = to.namedStats[kind];
        var before = stat.effectiveValue;
        var copied = from.namedStats[kind];
        stat.SetBaseValueWithoutInvoke(copied.effectiveValue);
        stat.originalValue = copied.originalValue;
        stat.ClearModifiers();
        stat.NotifyValueChanged(before, null);
    }

    /// <summary>
    /// Copied keywords are permanent, except for those that restrict attacks, which last as long as the original. The
    /// card keeps its own Sleep, so a new fighter still has to wait for a turn.
    /// </summary>
    static void CopyKeywords(RuntimeCard from, RuntimeCard to)
    {
        var copied = from.keywords.ToArray();
        foreach (var keyword in to.keywords.ToArray())
            if (keyword.passiveId != (int)CardPassivesEnum.Sleep) to.RemoveKeyword(keyword, manuelUpdate: true);
        foreach (var keyword in copied)
        {
            var isTemporary = (CardPassivesEnum)keyword.passiveId
                is CardPassivesEnum.Stun or CardPassivesEnum.Sleep or CardPassivesEnum.Eager;
            var duration = isTemporary ? keyword.duration : RuntimePassive.PERMANENT;
            to.AddKeyword(keyword.passiveId, duration, manuelUpdate: true, delay: 0);
        }
        to.NotifyKeywordUpdated();
    }
}
