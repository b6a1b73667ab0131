using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// How often each ability can fire because of one action or one drawn card. This limit stops abilities that trigger
    /// each other endlessly.
    /// </summary>
    const int MaxFiringsPerOperation = 10;

    /// <summary>
    /// Some triggers, such as those for a player's stats, are not listed in <see cref="TriggerTypes"/>. They all share
    /// this value.
    /// </summary>
    const TriggerTypes OtherTriggerType = 0;

    static readonly EnumSet<TriggerTypes> PlayerStatTriggers = EnumSet<TriggerTypes>.Of(OtherTriggerType);
    static readonly EnumSet<TriggerTypes> CardStatTriggers = EnumSet<TriggerTypes>.Of(
        OtherTriggerType, TriggerTypes.Enrage, TriggerTypes.CardAttackIncrease, TriggerTypes.CardLifeIncrease);

    readonly Dictionary<RuntimeAbility, int> firingCounts = [];

    /// <summary>
    /// Fires all abilities of a card that have a trigger of type <typeparamref name="T"/>, but only if the predicate
    /// is true for all these triggers.
    /// </summary>
    public void TriggerEffect<T>(
        PlayerInfo player, RuntimeCard card, Func<T, bool> predicate, TargetData? targetInfo) where T : Trigger =>
        // The lambda receives the caller's predicate as a parameter, because capturing it would allocate memory.
        TriggerEffect<T, Func<T, bool>>(
            player, card, argument: predicate,
            predicate: static (trigger, _, callersPredicate) => callersPredicate(trigger), targetInfo);

    void TriggerEffect<T>(
        TriggerTypes triggerType, PlayerInfo player, RuntimeCard card, Func<T, bool> predicate, TargetData? targetInfo)
        where T : Trigger
    {
        if (card.triggers.Contains(triggerType)) TriggerEffect(player, card, predicate, targetInfo);
    }

    void TriggerEffect<T, TArgument>(
        TriggerTypes triggerType, PlayerInfo player, RuntimeCard card,
        TArgument argument, Func<T, RuntimeCard, TArgument, bool> predicate, TargetData? targetInfo)
        where T : Trigger
    {
        if (card.triggers.Contains(triggerType)) TriggerEffect(player, card, argument, predicate, targetInfo);
    }

    /// <param name="argument">Passed to the predicate. Capturing the value in a lambda would allocate memory.</param>
    void TriggerEffect<T, TArgument>(
        PlayerInfo player, RuntimeCard card,
        TArgument argument, Func<T, RuntimeCard, TArgument, bool> predicate, TargetData? targetInfo)
        where T : Trigger
    {
        (RuntimeAbility ability, AvailableTargets? targets)[]? candidates = null;
        var candidateCount = 0;
        var areAllTrue = true;
        foreach (var ability in card.abilities)
        {
            if (ability.trigger is not T trigger || GetFiringCount(ability) >= MaxFiringsPerOperation) continue;
            candidates ??= new (RuntimeAbility, AvailableTargets?)[card.abilities.Count];
            candidates[candidateCount++].ability = ability;
            // The predicate is called even after a false result, because it can change the trigger.
            areAllTrue &= predicate(trigger, card, argument);
        }
        if (candidateCount == 0 || !areAllTrue) return;

        using var operation = BeginOperation();
        var firingAbilities = candidates.AsSpan(0, candidateCount);
        foreach (var (ability, _) in firingAbilities) firingCounts[ability] = GetFiringCount(ability) + 1;
        // An effect can change the possible targets, so all targets are found before the first effect.
        foreach (ref var entry in firingAbilities)
        {
            CheckQuestTriggers(entry.ability.triggerType, player);
            entry.targets = FindTargets(player, card, entry.ability, targetInfo);
            if (typeof(T) == typeof(OnDeathTrigger)) entry.targets.availableCards.Remove(card);
        }
        foreach (var (ability, targets) in firingAbilities) Resolve(ability, targets!, card);

        TriggerEffectPFX<T>(card);
    }

    /// <summary>From now on, abilities fire when a stat of the player changes.</summary>
    public void SetTriggers(PlayerInfo player) => player.effectSolver = this;

    public void SetTriggers(RuntimeCard card) => (card.effectSolver, card.firesStatTriggers) = (this, true);

    public void CheckQuestTriggers(TriggerTypes triggerType, PlayerInfo player)
    {
        if (gameState.isMasterGameState || gameState.GetLocalPlayer()?.photonID != player.photonID) return;
        if (triggerType == TriggerTypes.OnPlay)
            environment.UpdateQuestData(QuestTrackedStat.TriggerBattlecryXTimes, 1);
        if (triggerType == TriggerTypes.OnDeath)
            environment.UpdateQuestData(QuestTrackedStat.TriggerDeathrattleXTimes, 1);
    }

    int GetFiringCount(RuntimeAbility ability) => firingCounts.GetValueOrDefault(ability);

    AvailableTargets FindTargets(
        PlayerInfo player, RuntimeCard? card, RuntimeAbility ability, TargetData? targetInfo) =>
        ability.effect!.AreTargetsAvailable(
            gameState, player, card, ability, targetInfo, actualTargets: true, nonRandom: false);

    void Resolve(RuntimeAbility ability, AvailableTargets targets, RuntimeCard? card)
    {
        environment.OnEffectBegun(card, ability, targets);
        if (targets.availablePlayers.Count > 0)
            ability.effect!.ResolvePlayerTarget(gameState, targets.availablePlayers, ability, card);
        if (targets.availableCards.Count > 0)
            ability.effect!.ResolveCardTarget(gameState, targets.availableCards, ability, card);
        environment.OnEffectEnded();
    }

    internal void OnPlayerStatChanged(PlayerInfo player, Stat stat, int oldValue)
    {
        // No card starts with an ability that reacts to a player's stats, but cards can gain one during the match.
        if (!player.triggersOfGainedAbilities.Overlaps(PlayerStatTriggers)) return;
        var newValue = stat.effectiveValue;
        foreach (var zone in player.inPlayZones)
            foreach (var card in FindCardsWithTriggers(zone, PlayerStatTriggers))
            {
                FireStatTrigger<OnPlayerStatIncreasedTrigger>(player, card, stat, newValue, oldValue, target: null);
                FireStatTrigger<OnPlayerStatDecreasedTrigger>(player, card, stat, newValue, oldValue, target: null);
                FireStatTrigger<OnPlayerStatReachedValueTrigger>(player, card, stat, newValue, oldValue, target: null);
                FireStatTrigger<OnPlayerStatLessThanValueTrigger>(
                    player, card, stat, newValue, oldValue, target: null);
            }
    }

    internal void OnCardStatChanged(RuntimeCard card, Stat stat, int oldValue, RuntimeCard? cause)
    {
        var newValue = stat.effectiveValue;
        // A dead card must not react when the end of a modifier raises its Life again.
        if (newValue == oldValue || card.isDead && newValue > oldValue) return;

        var owner = card.ownerPlayer!;
        if (card.triggers.Overlaps(CardStatTriggers))
        {
            var causeAsTarget = cause == null ? null : TargetData.Card(cause);
            FireStatTrigger<OnCardStatIncreasedTrigger>(owner, card, stat, newValue, oldValue, causeAsTarget);
            FireStatTrigger<OnCardStatDecreasedTrigger>(owner, card, stat, newValue, oldValue, causeAsTarget);
            FireStatTrigger<OnCardStatReachedValueTrigger>(owner, card, stat, newValue, oldValue, causeAsTarget);
            FireStatTrigger<OnCardStatLessThanValueTrigger>(owner, card, stat, newValue, oldValue, causeAsTarget);
        }
        if (stat.statId != (int)CardStatsEnum.Life) return;

        TriggerEffect<OnFrenzy, Stat>(
            TriggerTypes.Frenzy, owner, card, stat, static (trigger, card, life) => trigger.IsTrue(card, life),
            targetInfo: null);
        if (newValue < oldValue)
        {
            var visualEffectName = card.HasKeyword(CardPassivesEnum.Guardian)
                ? "FX_Card_Trigger_Frenzy_Shield"
                : "FX_Card_Trigger_Frenzy";
            owner.GetBoardCreature(card.instanceId)?.PlayFX(visualEffectName);
        }
    }

    void FireStatTrigger<T>(
        PlayerInfo player, RuntimeCard card, Stat stat, int newValue, int oldValue, TargetData? target)
        where T : StatTrigger =>
        TriggerEffect<T, (Stat stat, int newValue, int oldValue)>(player, card, (stat, newValue, oldValue),
            static (trigger, card, change) => trigger.IsTrue(card, change.stat, change.newValue, change.oldValue),
            target);
}
