using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// Cards that answer to each other's answers could go on for ever, and a full board of them nearly as long.
    /// </summary>
    const int MostAnswersInOneOperation = 10;

    /// <summary>Stands for the conditions that no trigger of a card names yet. An ability that has one must be added by hand.</summary>
    const TriggerTypes Unnamed = 0;

    static readonly EnumSet<TriggerTypes> ChangesOfPlayerStats = EnumSet<TriggerTypes>.Of(Unnamed);
    static readonly EnumSet<TriggerTypes> ChangesOfStats =
        EnumSet<TriggerTypes>.Of(Unnamed, TriggerTypes.Enrage, TriggerTypes.CardAttackIncrease, TriggerTypes.CardLifeIncrease);

    /// <summary>
    /// Fires the card's abilities that wait for this condition, when the test holds for all of them. All targets are chosen
    /// before the first effect applies.
    /// </summary>
    public void TriggerEffect<T>(PlayerInfo player, RuntimeCard card, Func<T, bool> predicate, TargetData? targetInfo) where T : Trigger =>
        TriggerEffect<T, Func<T, bool>>(player, card, predicate, static (trigger, _, test) => test(trigger), targetInfo);

    /// <summary>
    /// The same where one trigger alone has this condition. Nearly all cards ignore nearly all that happens, which must cost
    /// nothing.
    /// </summary>
    void TriggerEffect<T>(TriggerTypes trigger, PlayerInfo player, RuntimeCard card, Func<T, bool> predicate, TargetData? targetInfo) where T : Trigger
    {
        if (card.triggers.Contains(trigger)) TriggerEffect(player, card, predicate, targetInfo);
    }

    void TriggerEffect<T, TFacts>(TriggerTypes trigger,
        PlayerInfo player, RuntimeCard card, TFacts facts, Func<T, RuntimeCard, TFacts, bool> predicate, TargetData? targetInfo)
        where T : Trigger
    {
        if (card.triggers.Contains(trigger)) TriggerEffect(player, card, facts, predicate, targetInfo);
    }

    /// <summary>The same for a test that is handed the reacting card and what has happened.</summary>
    void TriggerEffect<T, TFacts>(
        PlayerInfo player, RuntimeCard card, TFacts facts, Func<T, RuntimeCard, TFacts, bool> predicate, TargetData? targetInfo)
        where T : Trigger
    {
        (RuntimeAbility ability, AvailableTargets? targets)[]? waiting = null;
        var count = 0;
        var holds = true;
        foreach (var ability in card.abilities)
        {
            if (ability.trigger is not T trigger || HasAnsweredEnough(ability)) continue;
            waiting ??= new (RuntimeAbility, AvailableTargets?)[card.abilities.Count];
            waiting[count++].ability = ability;
            // Every condition is tested, also after a failure: one that holds only once has then held.
            holds &= predicate(trigger, card, facts);
        }
        if (count == 0 || !holds) return;

        using var operation = BeginOperation();
        var firing = waiting.AsSpan(0, count);
        foreach (var (ability, _) in firing) CountAnswer(ability);
        foreach (ref var next in firing)
        {
            CheckQuestTriggers(next.ability.triggerType, player);
            next.targets = FindTargets(player, card, next.ability, targetInfo);
            if (typeof(T) == typeof(OnDeathTrigger)) next.targets.availableCards.Remove(card);
        }
        foreach (var (ability, targets) in firing) Resolve(ability, targets!, card);

        TriggerEffectPFX<T>(card);
    }

    /// <summary>Hooks the player's cards to its stats.</summary>
    public void SetTriggers(PlayerInfo player) => player.answersIn = this;

    /// <summary>Hooks the card's abilities to its own stats.</summary>
    public void SetTriggers(RuntimeCard card) => card.answersIn = this;

    /// <summary>Counts what a device's own player fires, on its own copy.</summary>
    public void CheckQuestTriggers(TriggerTypes triggerType, PlayerInfo player)
    {
        if (gameState.isMasterGameState || gameState.GetLocalPlayer()?.photonID != player.photonID) return;
        if (triggerType == TriggerTypes.OnPlay) environment.UpdateQuestData(QuestTrackedStat.TriggerBattlecryXTimes, 1);
        if (triggerType == TriggerTypes.OnDeath) environment.UpdateQuestData(QuestTrackedStat.TriggerDeathrattleXTimes, 1);
    }

    bool HasAnsweredEnough(RuntimeAbility ability) =>
        operations > 0 && ability.lastOperation == operationNumber && ability.answers >= MostAnswersInOneOperation;

    void CountAnswer(RuntimeAbility ability)
    {
        if (ability.lastOperation != operationNumber) ability.answers = 0;
        ability.lastOperation = operationNumber;
        ability.answers++;
    }

    AvailableTargets FindTargets(PlayerInfo player, RuntimeCard? card, RuntimeAbility ability, TargetData? targetInfo) =>
        ability.effect!.AreTargetsAvailable(gameState, player, card, ability, targetInfo, actualTargets: true, nonRandom: false);

    void Resolve(RuntimeAbility ability, AvailableTargets targets, RuntimeCard? card)
    {
        environment.OnEffectBegun(card, ability, targets);
        if (targets.availablePlayers.Count > 0) ability.effect!.ResolvePlayerTarget(gameState, targets.availablePlayers, ability, card);
        if (targets.availableCards.Count > 0) ability.effect!.ResolveCardTarget(gameState, targets.availableCards, ability, card);
        environment.OnEffectEnded();
    }

    internal void OnPlayerStatChanged(PlayerInfo player, Stat stat, int old)
    {
        if (!player.addedTriggers.Overlaps(ChangesOfPlayerStats)) return;
        var value = stat.effectiveValue;
        foreach (var zone in player.openZones)
            foreach (var card in FindAll(zone, ChangesOfPlayerStats))
            {
                FireStatTrigger<OnPlayerStatIncreasedTrigger>(player, card, stat, value, old, null);
                FireStatTrigger<OnPlayerStatDecreasedTrigger>(player, card, stat, value, old, null);
                FireStatTrigger<OnPlayerStatReachedValueTrigger>(player, card, stat, value, old, null);
                FireStatTrigger<OnPlayerStatLessThanValueTrigger>(player, card, stat, value, old, null);
            }
    }

    internal void OnCardStatChanged(RuntimeCard card, Stat stat, int old, RuntimeCard? cause)
    {
        var value = stat.effectiveValue;
        // When what killed a card wears off, its Life rises once more; it must not act on that.
        if (value == old || card.isDead && value > old) return;

        var owner = card.ownerPlayer!;
        if (card.triggers.Overlaps(ChangesOfStats))
        {
            var target = cause == null ? null : TargetData.Card(cause);
            FireStatTrigger<OnCardStatIncreasedTrigger>(owner, card, stat, value, old, target);
            FireStatTrigger<OnCardStatDecreasedTrigger>(owner, card, stat, value, old, target);
            FireStatTrigger<OnCardStatReachedValueTrigger>(owner, card, stat, value, old, target);
            FireStatTrigger<OnCardStatLessThanValueTrigger>(owner, card, stat, value, old, target);
        }
        if (stat.statId != (int)CardStatsEnum.Life) return;

        TriggerEffect<OnFrenzy, Stat>(TriggerTypes.Frenzy, owner, card, stat, static (trigger, card, life) => trigger.IsTrue(card, life), null);
        if (value < old)
        {
            owner.GetBoardCreature(card.instanceId)?.PlayFX(
                card.HasKeyword(CardPassivesEnum.Guardian) ? "FX_Card_Trigger_Frenzy_Shield" : "FX_Card_Trigger_Frenzy");
        }
    }

    void FireStatTrigger<T>(PlayerInfo player, RuntimeCard card, Stat stat, int value, int old, TargetData? target) where T : StatTrigger =>
        TriggerEffect<T, (Stat stat, int value, int old)>(player, card, (stat, value, old),
            static (trigger, card, change) => trigger.IsTrue(card, change.stat, change.value, change.old), target);
}
