namespace Korvu;

/// <summary>The ability's card takes over the numbers and keywords of another, as far as the ability names them.</summary>
public class Copy : Effect
{
    public override void ResolveCardTarget(GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card == null) return;
        foreach (var target in targetCard)
        {
            if (abilityData.Names(AbilityKeywords.Attack)) CopyStat(CardStatsEnum.Attack, target, card);
            if (abilityData.Names(AbilityKeywords.Life)) CopyStat(CardStatsEnum.Life, target, card);
            if (abilityData.Names(AbilityKeywords.Passive)) CopyKeywords(target, card);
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
    /// Copies are for good, but for those that would keep the card from ever attacking somebody. It needs its own rest all the same.
    /// </summary>
    static void CopyKeywords(RuntimeCard from, RuntimeCard to)
    {
        var copied = from.keywords.ToArray();
        foreach (var keyword in to.keywords.ToArray())
            if (keyword.passiveId != (int)CardPassivesEnum.Sleep) to.RemoveKeyword(keyword, manuelUpdate: true);
        foreach (var keyword in copied)
        {
            var wearsOff = (CardPassivesEnum)keyword.passiveId is CardPassivesEnum.Stun or CardPassivesEnum.Sleep or CardPassivesEnum.Eager;
            to.AddKeyword(keyword.passiveId, wearsOff ? keyword.duration : RuntimePassive.PERMANENT, manuelUpdate: true, delay: 0);
        }
        to.NotifyKeywordUpdated();
    }
}
