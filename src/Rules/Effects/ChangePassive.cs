using Korvu.Rules.Match;

namespace Korvu;

/// <summary>
/// Gives a keyword to cards: for some turns, permanently, or as long as the card with the ability is on the board.
/// </summary>
public class ChangePassive : Effect
{
    /// <summary>
    /// The keywords that cards lose when the card with the ability leaves the board. A weapon is never on the board, so
    /// the keywords that it gives stay.
    /// </summary>
    readonly OrderedMap<RuntimeCard, RuntimePassive> currentlyEffectedCards = new();
    readonly SourceObserver sourceObserver;

    public ChangePassive() => sourceObserver = new SourceObserver(ClearEffect);

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var isAura = abilityData.triggerType == TriggerTypes.WhileActive && card != null;
        if (isAura && !card!.IsInPlay || abilityData.Get(AbilityKeywords.Passive) is not { } keyword) return;

        foreach (var held in currentlyEffectedCards.Keys.ToArray())
            if (!targetCard.Contains(held)) RemoveGrantedKeyword(held);

        var isEager = keyword == (int)CardPassivesEnum.Eager;
        var duration = abilityData.Get(AbilityKeywords.Duration, isEager ? 1 : RuntimePassive.PERMANENT);
        foreach (var target in targetCard)
        {
            if (currentlyEffectedCards.ContainsKey(target)) continue;
            // Eager wakes a sleeping fighter. It would only harm a fighter that is awake, because Eager fighters cannot
            // attack heroes.
            if (isEager && target.FindKeyword(CardPassivesEnum.Sleep) == null) continue;
            if (isAura) sourceObserver.Watch(card!, GameZonesEnum.Board);
            var delay = abilityData.Get(AbilityKeywords.Delay, 0);
            var granted = target.AddKeyword(keyword, duration, manuelUpdate: false, delay);

            // Store the keyword before the target's own auras react. Otherwise two cards that give keywords to each
            // other would never stop.
            if (isAura) currentlyEffectedCards[target] = granted;
            if (card != null)
                state.effectSolver!.TriggerEffect<OnWhileActive>(
                    card.ownerPlayer!, target,
                    trigger => trigger.IsTrue(null, target, state, GameZonesEnum.Board), null);
        }
    }

    /// <summary>Removes the keywords that this effect has given. Keywords that the cards had before stay.</summary>
    public override void ClearEffect()
    {
        foreach (var card in currentlyEffectedCards.Keys.ToArray()) RemoveGrantedKeyword(card);
    }

    void RemoveGrantedKeyword(RuntimeCard card)
    {
        if (!currentlyEffectedCards.TryGetValue(card, out var granted)) return;
        currentlyEffectedCards.Remove(card);
        card.RemoveKeyword(granted, manuelUpdate: false);
    }
}
