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
        var toStat = to.namedStats[kind];
        var oldValue = toStat.effectiveValue;
        var fromStat = from.namedStats[kind];
        toStat.SetBaseValueWithoutInvoke(fromStat.effectiveValue);
        toStat.originalValue = fromStat.originalValue;
        toStat.ClearModifiers();
        toStat.NotifyValueChanged(oldValue, cause: null);
    }

    static void CopyKeywords(RuntimeCard from, RuntimeCard to)
    {
        var keywordsToCopy = from.keywords.ToArray();
        // The card keeps its own Sleep, so that a new fighter still has to wait for a turn.
        foreach (var keyword in to.keywords.ToArray())
            if (keyword.passiveId != (int)CardPassivesEnum.Sleep) to.RemoveKeyword(keyword, manuelUpdate: true);
        foreach (var keyword in keywordsToCopy)
        {
            // Copied keywords are permanent, except for those that restrict attacks. Eager is one of them, because an
            // Eager fighter cannot attack heroes.
            var restrictsAttacks = (CardPassivesEnum)keyword.passiveId
                is CardPassivesEnum.Stun or CardPassivesEnum.Sleep or CardPassivesEnum.Eager;
            var duration = restrictsAttacks ? keyword.duration : RuntimePassive.PERMANENT;
            to.AddKeyword(keyword.passiveId, duration, manuelUpdate: true, delay: 0);
        }
        to.NotifyKeywordUpdated();
    }
}
