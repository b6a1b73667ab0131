namespace Korvu.Gameplay;

// Finds out what the players' actions have changed, and what cards have done by themselves. Whenever an effect begins
// or ends, the table is compared with its previous state. Each change is attributed to the effect that was running or,
// without one, to the player's action.
public sealed partial class TurnHistoryManager
{
    readonly TableSnapshot tableSnapshot = new();
    readonly HandSnapshot handSnapshot = new();

    /// <summary>The running effects. Each of them began while the previous one was running.</summary>
    readonly Stack<Cause> activeEffects = [];

    /// <summary>All effects since the previous action. They explain why a hand has changed.</summary>
    readonly List<Cause> recentEffects = [];

    /// <summary>Effects that change their targets only in a later turn, by target.</summary>
    readonly Dictionary<Target, Cause> delayedEffects = [];

    /// <summary>What cards have done by themselves since the previous action.</summary>
    readonly List<TurnAction> reactions = [];

    /// <summary>The player's action whose results are not complete yet. Null between two actions.</summary>
    TurnAction? currentAction;

    /// <summary>False from the start of an action or turn until all its results are in the history.</summary>
    bool areResultsComplete = true;

    /// <summary>Called when the results of an action are complete.</summary>
    internal Action ActionCompleted { get; set; } = static () => { };

    /// <param name="card">Null if the effect belongs to a hero's power.</param>
    /// <returns>Whether the effect has added targets to the current action.</returns>
    internal bool BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets)
    {
        RecordTableChanges();
        var wasJustPlayed =
            currentAction is { actionType: ActionType.PlayHandCard } && currentAction.cardID1 == card?.cardId;
        var isMainEffect = card is null ? currentAction is { korvPowerUsed: true }
            : wasJustPlayed && ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo;
        // An aura, the permanent effect of a card on other cards, begins when the card is played.
        var isNewAura = wasJustPlayed && ability.triggerType == TriggerTypes.WhileActive;
        List<Target> affectedTargets =
            [.. targets.availablePlayers.Select(GetHeroTarget), .. targets.availableCards.Select(GetCardTarget)];
        var cause = new Cause(card, ability, affectedTargets, IsDirect: card is null || isMainEffect || isNewAura);
        activeEffects.Push(cause);
        if (ability.HasKeyword(AbilityKeywords.Delay))
            affectedTargets.ForEach(target => delayedEffects[target] = cause with { IsDirect = card is null });
        else
            recentEffects.Add(cause);
        if (cause.IsFromHand)
            GetOrAddAction(cause.ActingCard).IsFromHand = true;
        return isMainEffect && AddTargets(currentAction!, cause);
    }

    /// <summary>Called when the effect that began last has ended.</summary>
    internal void EndEffect()
    {
        RecordTableChanges();
        activeEffects.TryPop(out _);
    }

    protected override void Update()
    {
        // When the match has ended, OnMatchDecided completes the last action.
        if (!areResultsComplete && GameplayService.steps.IsIdle && !GameplayService.gameState.gameEnded)
            CompleteAction();
    }

    /// <summary>
    /// Adds the targets of a played card or a power to the action. Returns whether any of them are new.
    /// </summary>
    bool AddTargets(TurnAction turnAction, Cause cause)
    {
        var shownTargets = cause.Targets.FindAll(target => cause.Card is null || target != GetCardTarget(cause.Card));
        // Effects that draw cards or summon fighters name the player's own hero as their target. This is not shown.
        if (cause.Ability.abilityEffectType != AbilityEffect.ChangeStats)
            shownTargets.Remove(new(currentTurn!.photonViewID, NoCard));
        if (cause.DamagesAllTargets)
            turnAction.damageTargets.UnionWith(shownTargets);
        var newTargets = shownTargets.Except(turnAction.targets).ToList();
        turnAction.targets.AddRange(newTargets);
        return newTargets.Count > 0;
    }

    void RecordTableChanges()
    {
        var changes = tableSnapshot.UpdateAndFindChanges(GameplayService.gameState);
        activeEffects.TryPeek(out var runningEffect);
        foreach (var change in changes)
        {
            var (target, cause) = (change.target, runningEffect);
            // Between two turns, the change can be the result of a delayed effect.
            if (currentAction is null && change is { WasDelayed: true } or { cardChange: CardChange.Removed }
                && delayedEffects.Remove(target, out var delayedEffect))
                recentEffects.Add(cause = delayedEffect);
            var isDirectlyAffected = cause?.Targets.Contains(target) == true
                || currentAction?.Involves(target, currentTurn!) == true;
            var deadAuraCard = isDirectlyAffected ? null : FindDeadAuraCard(change, changes);
            AddChange(deadAuraCard ?? cause?.ActingCard, change with
            {
                IsAttackTemporary = change.attack != 0 && cause is { IsTemporary: true },
                IsDestroyedByEffect = change is { HasDelayedChange: true } or { cardChange: CardChange.Removed }
                    && cause is { DestroysTargets: true },
            });
        }
    }

    void RecordHandChanges()
    {
        // The tutorial puts cards into the hand itself. They are not reported.
        if (!GameplayService.Account.HasCompletedFTUE)
            return;
        foreach (var change in handSnapshot.UpdateAndFindChanges(GameplayService.gameState, GetNetCardGain))
        {
            var cause = recentEffects.FindLast(effect => effect.ChangesHandOf(change.target.photonViewID));
            AddChange(cause?.ActingCard, change);
        }
    }

    /// <param name="actingCard">The card that has acted by itself. Null if the change is a result of the player's
    /// action.</param>
    void AddChange(Target? actingCard, Outcome change)
    {
        // An attacker can also summon fighters or stun its target. This is shown as part of the attack.
        if (currentAction is not null && actingCard?.photonViewID == currentTurn!.photonViewID
            && actingCard?.cardID == currentAction.cardID1
            && (change.cardChange == CardChange.Added || change is { attack: 0, life: 0 }
                && currentAction.Involves(change.target, currentTurn)))
            actingCard = null;
        var action = GetOrAddAction(actingCard);
        // The end of a temporary bonus is not reported.
        action.Add(action.HasNoCause ? change with { attack = Math.Max(0, change.attack) } : change);
    }

    /// <summary>
    /// Returns the action of a card that has acted by itself. Without a card, returns the player's current action or,
    /// if there is none, an action for all changes without a cause.
    /// </summary>
    TurnAction GetOrAddAction(Target? actingCard)
    {
        if (actingCard is null && currentAction is not null)
            return currentAction;
        if (reactions.Find(reaction => reaction.reactingCard == actingCard) is { } existingReaction)
            return existingReaction;
        reactions.Add(new(ActionType.Reaction, actingCard?.cardID ?? NoCard, NoCard, korvPowerUsed: false)
        {
            reactingCard = actingCard,
        });
        return reactions[^1];
    }

    /// <summary>If a card has changed because an aura has ended, returns the dead card that had the aura.</summary>
    static Target? FindDeadAuraCard(Outcome change, List<Outcome> changes)
    {
        var target = change.target;
        if (change.cardChange == CardChange.Added || target.cardID == NoCard
            || change is { attack: >= 0, life: >= 0, LostKeywords: [] })
            return null;
        var index = changes.FindIndex(other => other.cardChange == CardChange.Removed && other.target != target
            && other.target.photonViewID == target.photonViewID && HasAura(other.target));
        return index < 0 ? null : changes[index].target;
    }

    static bool HasAura(Target target) => CardService.instance.GetCard(target.cardID) is { } card
        && (card.abilityData.Exists(static ability => ability.triggerID == (int)TriggerTypes.WhileActive)
            || card.keywords.Exists(static keyword =>
                (CardPassivesEnum)keyword.passiveId is CardPassivesEnum.Alpha or CardPassivesEnum.Beta));

    /// <summary>Completes the current action after all its effects have ended.</summary>
    void CompleteAction()
    {
        RecordTableChanges();
        RecordHandChanges();
        if (currentTurn is not null)
            AddResults(currentTurn);
        activeEffects.Clear();
        recentEffects.Clear();
        reactions.Clear();
        currentAction?.IsInProgress = false;
        (currentAction, areResultsComplete) = (null, true);
        ActionCompleted();
    }

    void AddResults(Turn turn)
    {
        if (currentAction is null)
            MoveDeathsToNewTurn(turn);
        else
        {
            currentAction.outcomes.RemoveAll(static change => change.IsEmpty);
            currentAction.outcomes.AddRange(FindUndamagedTargets(currentAction, turn));
        }
        foreach (var reaction in reactions)
        {
            reaction.outcomes.RemoveAll(change => change.IsEmpty || reaction.HasNoCause && IsRoutineChange(change));
            if (reaction.outcomes.Count == 0)
                continue;
            reaction.IsAfterTurn = currentAction is null && turn is { isPlayerTurn: true, WasPlayerPresent: true };
            // If a reaction has changed a card that then died in the attack, the reaction is shown first.
            var isShownBeforeAttack = currentAction is { IsAttack: true }
                && reaction.outcomes.Exists(change => currentAction.Deaths.Contains(change.target));
            turn.turnActions.Insert(isShownBeforeAttack ? turn.turnActions.IndexOf(currentAction!)
                : turn.turnActions.Count, reaction);
        }
    }

    /// <summary>
    /// Whether a change is a normal part of every turn, and not worth reporting. The end of a stun is worth reporting.
    /// </summary>
    static bool IsRoutineChange(Outcome change) => !change.LostKeywords.Contains(CardPassivesEnum.Stun)
        && change is { attack: 0, life: >= 0, cardChange: CardChange.None, cards: <= 0, mana: 0, GainedKeywords: [] };

    /// <summary>Finds all targets that should have been damaged but have lost nothing.</summary>
    List<Outcome> FindUndamagedTargets(TurnAction turnAction, Turn turn)
    {
        var undamagedTargets = turnAction.damageTargets.ToList();
        if (turnAction.IsAttack)
            undamagedTargets.Add(new(turn.isPlayerTurn ? opponentPhotonID : playerPhotonID, turnAction.cardID2));
        undamagedTargets.RemoveAll(target =>
            reactions.Append(turnAction)
                .Any(action => action.outcomes.Exists(change => target.Matches(change.target))));
        return undamagedTargets.ConvertAll(static target => new Outcome(target) { HasAvoidedDamage = true });
    }

    /// <summary>
    /// A fighter that dies at the start of a turn disappears before the turn is in the history. This moves its death
    /// from the previous turn to the new one.
    /// </summary>
    void MoveDeathsToNewTurn(Turn turn)
    {
        if (gameTurns is not [.., var previousTurn, _])
            return;
        var deadCardIDs = reactions.SelectMany(static reaction => reaction.Deaths)
            .Select(static target => target.cardID).ToHashSet();
        var deaths = previousTurn.ShownActions
            .Where(turnAction => turnAction.actionType == ActionType.MoveToGraveyard
                && deadCardIDs.Contains(turnAction.cardID1)).ToList();
        previousTurn.turnActions.RemoveAll(deaths.Contains);
        turn.turnActions.AddRange(deaths);
    }

    /// <summary>
    /// Returns how many more cards a player has received than lost. Played cards and the one that is drawn in each turn
    /// do not count.
    /// </summary>
    int GetNetCardGain(PlayerInfo player)
    {
        var ownTurns = gameTurns.FindAll(turn => turn.photonViewID == player.photonID);
        var playedCount = ownTurns.SelectMany(static turn => turn.turnActions)
            .Count(static action => action.actionType == ActionType.PlayHandCard);
        return player.hand.numCards + playedCount - ownTurns.Count;
    }

    internal static Target GetHeroTarget(PlayerInfo player) => new(player.photonID, NoCard);

    internal static Target GetCardTarget(RuntimeCard card) =>
        new(card.ownerPlayer!.photonID, card.cardId, card.instanceId);
}
