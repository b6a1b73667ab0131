using Korvu.Rules.Match;

namespace Korvu;

/// <summary>Grants a keyword, for a while, or until its card leaves the board.</summary>
public class ChangePassive : Effect
{
    /// <summary>The keywords that last only until the card leaves the board. Those that a weapon grants stay.</summary>
    readonly OrderedMap<RuntimeCard, RuntimePassive> currentlyEffectedCards = new();
    readonly SourceWatcher watcher;

    public ChangePassive() => watcher = new SourceWatcher(ClearEffect);

    public override void ResolveCardTarget(GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var isAura = abilityData.triggerType == TriggerTypes.WhileActive && card != null;
        if (isAura && !card!.IsInPlay || abilityData.Get(AbilityKeywords.Passive) is not { } keyword) return;

        foreach (var held in currentlyEffectedCards.Keys.ToArray())
            if (!targetCard.Contains(held)) Release(held);

        var duration = abilityData.Get(AbilityKeywords.Duration, keyword == (int)CardPassivesEnum.Eager ? 1 : RuntimePassive.PERMANENT);
        foreach (var target in targetCard)
        {
            if (currentlyEffectedCards.ContainsKey(target)) continue;
            // It wakes who sleeps. Whoever is awake would only lose the right to attack heroes.
            if (keyword == (int)CardPassivesEnum.Eager && target.FindKeyword(CardPassivesEnum.Sleep) == null) continue;
            if (isAura) watcher.Watch(card!, GameZonesEnum.Board);
            var granted = target.AddKeyword(keyword, duration, manuelUpdate: false, abilityData.Get(AbilityKeywords.Delay, 0));

            // Before the auras of the target answer, or two cards of this kind would go on granting for ever.
            if (isAura) currentlyEffectedCards[target] = granted;
            if (card != null)
                state.effectSolver!.TriggerEffect<OnWhileActive>(
                    card.ownerPlayer!, target, trigger => trigger.IsTrue(null, target, state, GameZonesEnum.Board), null);
        }
    }

    /// <summary>Takes the granted keywords back; what a card had of its own stays.</summary>
    public override void ClearEffect()
    {
        foreach (var card in currentlyEffectedCards.Keys.ToArray()) Release(card);
    }

    void Release(RuntimeCard card)
    {
        if (!currentlyEffectedCards.TryGetValue(card, out var granted)) return;
        currentlyEffectedCards.Remove(card);
        card.RemoveKeyword(granted, manuelUpdate: false);
    }
}
