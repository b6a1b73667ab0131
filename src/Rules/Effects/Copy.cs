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
            if (abilityData.HasKeyword(AbilityKeywords.Attack)) CopyStat(CardStatsEnum.Attack, target, card);
            if (abilityData.HasKeyword(AbilityKeywords.Life)) CopyStat(CardStatsEnum.Life, target, card);
            if (abilityData.HasKeyword(AbilityKeywords.Passive)) CopyKeywords(target, card);
        }
    }

    static void CopyStat(CardStatsEnum kind, RuntimeCard from, RuntimeCard to)
    {
        var stat = to.namedStats[kind];
        var oldValue = stat.effectiveValue;
        var copiedStat = from.namedStats[kind];
        stat.SetBaseValueWithoutInvoke(copiedStat.effectiveValue);
        stat.originalValue = copiedStat.originalValue;
        stat.ClearModifiers();
        stat.NotifyValueChanged(oldValue, null);
    }

    /// <summary>
    /// Copied keywords are permanent. Only those that restrict attacks last as long as the original. The card keeps
    /// its own Sleep, so a new fighter still has to wait for a turn.
    /// </summary>
    static void CopyKeywords(RuntimeCard from, RuntimeCard to)
    {
        var copiedKeywords = from.keywords.ToArray();
        foreach (var keyword in to.keywords.ToArray())
            if (keyword.passiveId != (int)CardPassivesEnum.Sleep) to.RemoveKeyword(keyword, manuelUpdate: true);
        foreach (var keyword in copiedKeywords)
        {
            var restrictsAttacks = (CardPassivesEnum)keyword.passiveId
                is CardPassivesEnum.Stun or CardPassivesEnum.Sleep or CardPassivesEnum.Eager;
            var duration = restrictsAttacks ? keyword.duration : RuntimePassive.PERMANENT;
            to.AddKeyword(keyword.passiveId, duration, manuelUpdate: true, delay: 0);
        }
        to.NotifyKeywordUpdated();
    }
}
