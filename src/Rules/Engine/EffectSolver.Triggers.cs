using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// How often an ability may fire within one operation. This stops cards that react to each other endlessly.
    /// </summary>
    const int MaxFiringsPerOperation = 10;

    /// <summary>
    /// Stands for triggers that have no value in <see cref="TriggerTypes"/>, such as
    /// <see cref="OnPlayerTurnStartedTrigger"/>. Only abilities that are added during a match can have them.
    /// </summary>
    const TriggerTypes UnnamedTrigger = 0;

    static readonly EnumSet<TriggerTypes> PlayerStatTriggers = EnumSet<TriggerTypes>.Of(UnnamedTrigger);
    static readonly EnumSet<TriggerTypes> CardStatTriggers = EnumSet<TriggerTypes>.Of(
        UnnamedTrigger, TriggerTypes.Enrage, TriggerTypes.CardAttackIncrease, TriggerTypes.CardLifeIncrease);

    /// <summary>
    /// Fires all abilities of a card that have a trigger of this type, or none if the predicate is false for any of
    /// these triggers. All targets are found before the first effect applies.
    /// </summary>
    public void TriggerEffect<T>(
        PlayerInfo player, RuntimeCard card, Func<T, bool> predicate, TargetData? targetInfo) where T : Trigger =>
        TriggerEffect<T, Func<T, bool>>(
            player, card, predicate, static (trigger, _, test) => test(trigger), targetInfo);

    void TriggerEffect<T>(
        TriggerTypes trigger, PlayerInfo player, RuntimeCard card, Func<T, bool> predicate, TargetData? targetInfo)
        where T : Trigger
    {
        if (card.triggers.Contains(trigger)) TriggerEffect(player, card, predicate, targetInfo);
    }

    void TriggerEffect<T, TArgument>(
        TriggerTypes trigger, PlayerInfo player, RuntimeCard card,
        TArgument argument, Func<T, RuntimeCard, TArgument, bool> predicate, TargetData? targetInfo)
        where T : Trigger
    {
        if (card.triggers.Contains(trigger)) TriggerEffect(player, card, argument, predicate, targetInfo);
    }

    /// <param name="argument">A value for the predicate, which can then be static and allocates nothing.</param>
    void TriggerEffect<T, TArgument>(
        PlayerInfo player, RuntimeCard card,
        TArgument argument, Func<T, RuntimeCard, TArgument, bool> predicate, TargetData? targetInfo)
        where T : Trigger
    {
        (RuntimeAbility ability, AvailableTargets? targets)[]? triggeredAbilities = null;
        var count = 0;
        var allTrue = true;
        foreach (var ability in card.abilities)
        {
            if (ability.trigger is not T trigger || HasFiredTooOften(ability)) continue;
            triggeredAbilities ??= new (RuntimeAbility, AvailableTargets?)[card.abilities.Count];
            triggeredAbilities[count++].ability = ability;
            // Tests all triggers, even after one has failed, because some triggers remember the result.
            allTrue &= predicate(trigger, card, argument);
        }
        if (count == 0 || !allTrue) return;

        using var operation = BeginOperation();
        var firingAbilities = triggeredAbilities.AsSpan(0, count);
        foreach (var (ability, _) in firingAbilities) CountFiring(ability);
        foreach (ref var entry in firingAbilities)
        {
            CheckQuestTriggers(entry.ability.triggerType, player);
            entry.targets = FindTargets(player, card, entry.ability, targetInfo);
            if (typeof(T) == typeof(OnDeathTrigger)) entry.targets.availableCards.Remove(card);
        }
        foreach (var (ability, targets) in firingAbilities) Resolve(ability, targets!, card);

        TriggerEffectPFX<T>(card);
    }

    /// <summary>From now on, abilities of cards fire when a stat of this player changes.</summary>
    public void SetTriggers(PlayerInfo player) => player.abilitySolver = this;

    /// <summary>From now on, the card's abilities fire when its stats change.</summary>
    public void SetTriggers(RuntimeCard card) => card.abilitySolver = this;

    /// <summary>Counts fired abilities for the quests of the player at this device.</summary>
    public void CheckQuestTriggers(TriggerTypes triggerType, PlayerInfo player)
    {
        if (gameState.isMasterGameState || gameState.GetLocalPlayer()?.photonID != player.photonID) return;
        if (triggerType == TriggerTypes.OnPlay)
            environment.UpdateQuestData(QuestTrackedStat.TriggerBattlecryXTimes, 1);
        if (triggerType == TriggerTypes.OnDeath)
            environment.UpdateQuestData(QuestTrackedStat.TriggerDeathrattleXTimes, 1);
    }

    bool HasFiredTooOften(RuntimeAbility ability) =>
        operationDepth > 0 && ability.lastOperation == operationNumber && ability.timesFired >= MaxFiringsPerOperation;

    void CountFiring(RuntimeAbility ability)
    {
        if (ability.lastOperation != operationNumber) ability.timesFired = 0;
        ability.lastOperation = operationNumber;
        ability.timesFired++;
    }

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
        if (!player.addedTriggers.Overlaps(PlayerStatTriggers)) return;
        var newValue = stat.effectiveValue;
        foreach (var zone in player.inPlayZones)
            foreach (var card in FindAll(zone, PlayerStatTriggers))
            {
                FireStatTrigger<OnPlayerStatIncreasedTrigger>(player, card, stat, newValue, oldValue, null);
                FireStatTrigger<OnPlayerStatDecreasedTrigger>(player, card, stat, newValue, oldValue, null);
                FireStatTrigger<OnPlayerStatReachedValueTrigger>(player, card, stat, newValue, oldValue, null);
                FireStatTrigger<OnPlayerStatLessThanValueTrigger>(player, card, stat, newValue, oldValue, null);
            }
    }

    internal void OnCardStatChanged(RuntimeCard card, Stat stat, int oldValue, RuntimeCard? cause)
    {
        var newValue = stat.effectiveValue;
        // The Life of a dead card may rise again when a modifier ends. The card must not react to that.
        if (newValue == oldValue || card.isDead && newValue > oldValue) return;

        var owner = card.ownerPlayer!;
        if (card.triggers.Overlaps(CardStatTriggers))
        {
            var target = cause == null ? null : TargetData.Card(cause);
            FireStatTrigger<OnCardStatIncreasedTrigger>(owner, card, stat, newValue, oldValue, target);
            FireStatTrigger<OnCardStatDecreasedTrigger>(owner, card, stat, newValue, oldValue, target);
            FireStatTrigger<OnCardStatReachedValueTrigger>(owner, card, stat, newValue, oldValue, target);
            FireStatTrigger<OnCardStatLessThanValueTrigger>(owner, card, stat, newValue, oldValue, target);
        }
        if (stat.statId != (int)CardStatsEnum.Life) return;

        TriggerEffect<OnFrenzy, Stat>(
            TriggerTypes.Frenzy, owner, card, stat, static (trigger, card, life) => trigger.IsTrue(card, life), null);
        if (newValue < oldValue)
        {
            var effectName = card.HasKeyword(CardPassivesEnum.Guardian)
                ? "FX_Card_Trigger_Frenzy_Shield"
                : "FX_Card_Trigger_Frenzy";
            owner.GetBoardCreature(card.instanceId)?.PlayFX(effectName);
        }
    }

    void FireStatTrigger<T>(
        PlayerInfo player, RuntimeCard card, Stat stat, int newValue, int oldValue, TargetData? target)
        where T : StatTrigger =>
        TriggerEffect<T, (Stat stat, int newValue, int oldValue)>(player, card, (stat, newValue, oldValue),
            static (trigger, card, change) => trigger.IsTrue(card, change.stat, change.newValue, change.oldValue),
            target);
}
