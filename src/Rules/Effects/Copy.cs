namespace Korvu;

/// <summary>
/// Copies Attack, Life or the keywords of another card to the card with the ability, as the values of the ability say.
/// </summary>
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
    /// Copied keywords last for good. Only those that hinder an attack last as long as the original. The card keeps its
    /// own Sleep, so a fighter who has just arrived still has to rest.
    /// </summary>
    static void CopyKeywords(RuntimeCard from, RuntimeCard to)
    {
        var copied = from.keywords.ToArray();
        foreach (var keyword in to.keywords.ToArray())
            if (keyword.passiveId != (int)CardPassivesEnum.Sleep) to.RemoveKeyword(keyword, manuelUpdate: true);
        foreach (var keyword in copied)
        {
            var wearsOff = (CardPassivesEnum)keyword.passiveId
                is CardPassivesEnum.Stun or CardPassivesEnum.Sleep or CardPassivesEnum.Eager;
            var duration = wearsOff ? keyword.duration : RuntimePassive.PERMANENT;
            to.AddKeyword(keyword.passiveId, duration, manuelUpdate: true, delay: 0);
        }
        to.NotifyKeywordUpdated();
    }
}
