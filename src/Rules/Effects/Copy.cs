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

    /// <summary>Stun and Sleep are no keywords but what happened to a card: neither is copied, and for good, nor lost.</summary>
    static void CopyKeywords(RuntimeCard from, RuntimeCard to)
    {
        var copied = from.keywords.FindAll(IsPrinted);
        foreach (var keyword in to.keywords.FindAll(IsPrinted)) to.RemoveKeyword(keyword, manuelUpdate: true);
        foreach (var keyword in copied) to.AddKeyword(keyword.passiveId, RuntimePassive.PERMANENT, manuelUpdate: true, delay: 0);
        to.NotifyKeywordUpdated();
    }

    static bool IsPrinted(RuntimePassive keyword) => keyword.passiveId > 0;
}
