using Korvu.Rules.Match;

namespace Korvu;

/// <summary>
/// Gives a keyword to cards: for some turns, for good, or as long as the card with the ability is on the board.
/// </summary>
public class ChangePassive : Effect
{
    /// <summary>
    /// The keywords that cards lose again when the card with the ability leaves the board. A weapon never does, so its
    /// keywords stay.
    /// </summary>
    readonly OrderedMap<RuntimeCard, RuntimePassive> currentlyEffectedCards = new();
    readonly SourceObserver watcher;

    public ChangePassive() => watcher = new SourceObserver(ClearEffect);

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var isAura = abilityData.triggerType == TriggerTypes.WhileActive && card != null;
        if (isAura && !card!.IsInPlay || abilityData.Get(AbilityKeywords.Passive) is not { } keyword) return;

        foreach (var held in currentlyEffectedCards.Keys.ToArray())
            if (!targetCard.Contains(held)) Release(held);

        var isEager = keyword == (int)CardPassivesEnum.Eager;
        var duration = abilityData.Get(AbilityKeywords.Duration, isEager ? 1 : RuntimePassive.PERMANENT);
        foreach (var target in targetCard)
        {
            if (currentlyEffectedCards.ContainsKey(target)) continue;
            // Eager wakes a sleeping fighter. To one who is awake it would do harm, since Eager fighters may not attack
            // heroes.
            if (isEager && target.FindKeyword(CardPassivesEnum.Sleep) == null) continue;
            if (isAura) watcher.Watch(card!, GameZonesEnum.Board);
            var delay = abilityData.Get(AbilityKeywords.Delay, 0);
            var granted = target.AddKeyword(keyword, duration, manuelUpdate: false, delay);

            // This has to be noted before the target's own auras react. Two cards that give keywords to each other
            // would never end.
            if (isAura) currentlyEffectedCards[target] = granted;
            if (card != null)
                state.effectSolver!.TriggerEffect<OnWhileActive>(
                    card.ownerPlayer!, target,
                    trigger => trigger.IsTrue(null, target, state, GameZonesEnum.Board), null);
        }
    }

    /// <summary>Takes back the keywords that it gave. Those that a card had before stay.</summary>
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
