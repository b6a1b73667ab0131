using Korvu.Rules.Match;

namespace Korvu;

/// <summary>Gives cards a keyword, such as Guardian, for some turns, permanently or as an aura.</summary>
public class ChangePassive : Effect
{
    readonly OrderedMap<RuntimeCard, RuntimePassive> currentlyEffectedCards = new();
    readonly SourceObserver sourceObserver;

    public ChangePassive() => sourceObserver = new SourceObserver(ClearEffect);

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var auraSource = abilityData.triggerType == TriggerTypes.WhileActive ? card : null;
        if (auraSource is { IsInPlay: false } || abilityData.Get(AbilityKeywords.Passive) is not { } keywordId) return;

        foreach (var previousTarget in currentlyEffectedCards.Keys.ToArray())
            if (!targetCard.Contains(previousTarget)) RemoveGrantedKeyword(previousTarget);

        var isEager = keywordId == (int)CardPassivesEnum.Eager;
        var duration = abilityData.Get(AbilityKeywords.Duration, isEager ? 1 : RuntimePassive.PERMANENT);
        foreach (var target in targetCard)
        {
            if (currentlyEffectedCards.ContainsKey(target)) continue;
            // With Eager, a fighter that is awake could no longer attack the opponent's Korvu.
            if (isEager && target.FindKeyword(CardPassivesEnum.Sleep) == null) continue;
            var delayInTurns = abilityData.Get(AbilityKeywords.Delay, 0);
            var grantedKeyword = target.AddKeyword(keywordId, duration, manuelUpdate: false, delayInTurns);
            if (auraSource != null)
            {
                sourceObserver.Watch(auraSource, GameZonesEnum.Board);
                // Store the keyword before the target's own auras react. Otherwise, two cards that give each other
                // keywords would never stop.
                currentlyEffectedCards[target] = grantedKeyword;
            }
            if (card != null)
                state.effectSolver!.TriggerEffect<OnWhileActive>(
                    card.ownerPlayer!, target,
                    trigger => trigger.IsTrue(effectedCard: null, target, state, GameZonesEnum.Board),
                    targetInfo: null);
        }
    }

    public override void ClearEffect()
    {
        foreach (var card in currentlyEffectedCards.Keys.ToArray()) RemoveGrantedKeyword(card);
    }

    void RemoveGrantedKeyword(RuntimeCard card)
    {
        if (!currentlyEffectedCards.TryGetValue(card, out var grantedKeyword)) return;
        currentlyEffectedCards.Remove(card);
        card.RemoveKeyword(grantedKeyword, manuelUpdate: false);
    }
}
