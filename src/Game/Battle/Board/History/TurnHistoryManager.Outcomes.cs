namespace Korvu.Gameplay;

// Finds the effect or the player's action that has caused each change.
public sealed partial class TurnHistoryManager
{
    readonly BoardSnapshot boardSnapshot = new();
    readonly HandChangeTracker handChangeTracker = new();
    readonly Stack<Cause> runningEffects = [];
    readonly List<Cause> effectsSinceLastAction = [];
    readonly Dictionary<Target, Cause> delayedEffectsByTarget = [];
    readonly List<TurnAction> reactions = [];
    TurnAction? currentAction;
    bool mustRecordChanges;

    internal Action ActionCompleted { get; set; } = static () => { };

    /// <returns>True if the current action has new targets.</returns>
    internal bool BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets)
    {
        RecordBoardChanges();
        var wasJustPlayed =
            currentAction is { actionType: ActionType.PlayHandCard } && currentAction.cardID1 == card?.cardId;
        var isMainEffect = card is null ? currentAction is { korvPowerUsed: true }
            : wasJustPlayed && ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo;
        var isNewAura = wasJustPlayed && ability.triggerType == TriggerTypes.WhileActive;
        List<Target> affectedTargets =
            [.. targets.availablePlayers.Select(GetHeroTarget), .. targets.availableCards.Select(GetCardTarget)];
        var cause = new Cause(card, ability, affectedTargets,
            CausedByPlayer: card is null || isMainEffect || isNewAura);
        runningEffects.Push(cause);
        // The history shows a card's delayed effect as a reaction of that card, not as part of the player's action.
        if (ability.HasKeyword(AbilityKeywords.Delay))
            affectedTargets.ForEach(target => delayedEffectsByTarget[target] =
                cause with { CausedByPlayer = card is null });
        else
            effectsSinceLastAction.Add(cause);
        if (cause.IsReactionOfCardInHand)
            GetOrAddAction(cause.ReactingCard).IsReactionOfCardInHand = true;
        return isMainEffect && AddNewTargets(currentAction!, cause);
    }

    internal void EndEffect()
    {
        RecordBoardChanges();
        runningEffects.TryPop(out _);
    }

    protected override void Update()
    {
        // After the end of the match, ShowResult completes the last action instead.
        if (mustRecordChanges && GameplayService.steps.IsIdle && !GameplayService.gameState.gameEnded)
            CompleteAction();
    }

    bool AddNewTargets(TurnAction turnAction, Cause cause)
    {
        var shownTargets = cause.Targets.FindAll(target => cause.Card is null || target != GetCardTarget(cause.Card));
        if (cause.Ability.abilityEffectType != AbilityEffect.ChangeStats)
            shownTargets.Remove(new(currentTurn!.photonViewID, NoCard));
        if (cause.DamagesAllTargets)
            turnAction.targetsOfDamage.UnionWith(shownTargets);
        var newTargets = shownTargets.Except(turnAction.targets).ToList();
        turnAction.targets.AddRange(newTargets);
        return newTargets.Count > 0;
    }

    void RecordBoardChanges()
    {
        var changes = boardSnapshot.UpdateAndFindChanges(GameplayService.gameState);
        runningEffects.TryPeek(out var runningEffect);
        foreach (var change in changes)
        {
            var (target, cause) = (change.target, runningEffect);
            // Between two actions, a delayed effect from an earlier turn can change or remove the target.
            if (currentAction is null
                && change is { DelayedEffectHappened: true } or { addOrRemove: AddOrRemove.Removed }
                && delayedEffectsByTarget.Remove(target, out var delayedEffect))
                effectsSinceLastAction.Add(cause = delayedEffect);
            var isDirectlyAffected = cause?.Targets.Contains(target) == true
                || currentAction?.Involves(target, currentTurn!) == true;
            var endedAuraSource = isDirectlyAffected ? null : FindSourceOfEndedAura(change, changes);
            AddChange(endedAuraSource ?? cause?.ReactingCard, change with
            {
                IsAttackChangeTemporary = change.attack != 0 && cause is { EndsWithTurn: true },
                IsShownAsKO = change is { AddedDelayedEffect: true }
                    or { addOrRemove: AddOrRemove.Removed }
                    && cause is { DestroysTargets: true },
            });
        }
    }

    void RecordHandChanges()
    {
        // The history does not show cards that the tutorial puts into a hand.
        if (!GameplayService.PlayerData.HasCompletedFTUE)
            return;
        foreach (var change in handChangeTracker.UpdateAndFindChanges(GameplayService.gameState, GetNetCardGain))
        {
            var cause = effectsSinceLastAction.FindLast(effect => effect.ChangesHandOf(change.target.photonViewID));
            AddChange(cause?.ReactingCard, change);
        }
    }

    void AddChange(Target? reactingCard, Outcome change)
    {
        // If an attacker also summons a fighter or stuns its target, the change is shown as part of the attack.
        if (currentAction is not null && reactingCard?.photonViewID == currentTurn!.photonViewID
            && reactingCard?.cardID == currentAction.cardID1
            && (change.addOrRemove == AddOrRemove.Added || change is { attack: 0, life: 0 }
                && currentAction.Involves(change.target, currentTurn)))
            reactingCard = null;
        var action = GetOrAddAction(reactingCard);
        // Without a cause, a loss of attack is the end of a temporary bonus, which the history does not show.
        action.Add(action.HasNoCause ? change with { attack = Math.Max(0, change.attack) } : change);
    }

    TurnAction GetOrAddAction(Target? reactingCard)
    {
        if (reactingCard is null && currentAction is not null)
            return currentAction;
        if (reactions.Find(reaction => reaction.reactingCard == reactingCard) is { } existingReaction)
            return existingReaction;
        reactions.Add(new(ActionType.Reaction, reactingCard?.cardID ?? NoCard, NoCard, korvPowerUsed: false)
        {
            reactingCard = reactingCard,
        });
        return reactions[^1];
    }

    static Target? FindSourceOfEndedAura(Outcome change, List<Outcome> changes)
    {
        var target = change.target;
        if (change.addOrRemove == AddOrRemove.Added || target.cardID == NoCard
            || change is { attack: >= 0, life: >= 0, LostKeywords: [] })
            return null;
        var index = changes.FindIndex(other => other.addOrRemove == AddOrRemove.Removed && other.target != target
            && other.target.photonViewID == target.photonViewID && HasAura(other.target));
        return index < 0 ? null : changes[index].target;
    }

    static bool HasAura(Target target) => CardService.instance.GetCard(target.cardID) is { } card
        && (card.abilityData.Exists(static ability => ability.triggerID == (int)TriggerTypes.WhileActive)
            || card.keywords.Exists(static keyword =>
                (CardPassivesEnum)keyword.passiveId is CardPassivesEnum.Alpha or CardPassivesEnum.Beta));

    void CompleteAction()
    {
        RecordBoardChanges();
        RecordHandChanges();
        if (currentTurn is not null)
            AddReactionsToTurn(currentTurn);
        runningEffects.Clear();
        effectsSinceLastAction.Clear();
        reactions.Clear();
        currentAction?.IsInProgress = false;
        (currentAction, mustRecordChanges) = (null, false);
        ActionCompleted();
    }

    void AddReactionsToTurn(Turn turn)
    {
        if (currentAction is null)
            MoveDeathsToNewTurn(turn);
        else
        {
            currentAction.outcomes.RemoveAll(static change => change.IsEmpty);
            currentAction.outcomes.AddRange(CreateOutcomesForUndamagedTargets(currentAction, turn));
        }
        var isTurnStartOrEnd = currentAction is null;
        foreach (var reaction in reactions)
        {
            reaction.outcomes.RemoveAll(change => change.IsEmpty || reaction.HasNoCause && IsRoutineChange(change));
            if (reaction.outcomes.Count == 0)
                continue;
            reaction.HappenedAtEndOfPlayersTurn = isTurnStartOrEnd
                && turn is { isPlayerTurn: true, HasTurnOwnerActed: true };
            var isShownBeforeAttack = currentAction is { IsAttack: true }
                && reaction.outcomes.Exists(change => currentAction.Deaths.Contains(change.target));
            turn.turnActions.Insert(isShownBeforeAttack ? turn.turnActions.IndexOf(currentAction!)
                : turn.turnActions.Count, reaction);
        }
    }

    static bool IsRoutineChange(Outcome change) => !change.LostKeywords.Contains(CardPassivesEnum.Stun)
        && change is
        {
            attack: 0, life: >= 0, addOrRemove: AddOrRemove.None, cards: <= 0,
            mana: 0, GainedKeywords: []
        };

    List<Outcome> CreateOutcomesForUndamagedTargets(TurnAction turnAction, Turn turn)
    {
        var undamagedTargets = turnAction.targetsOfDamage.ToList();
        if (turnAction.IsAttack)
            undamagedTargets.Add(new(turn.isPlayerTurn ? opponentPhotonID : playerPhotonID, turnAction.cardID2));
        undamagedTargets.RemoveAll(target =>
            reactions.Append(turnAction)
                .Any(action => action.outcomes.Exists(change => target.Matches(change.target))));
        return undamagedTargets.ConvertAll(static target => new Outcome(target) { HasAvoidedDamage = true });
    }

    /// <summary>Deaths at the start of a turn are first listed under the previous turn.</summary>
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
    /// Returns how many more cards the player has received than lost in this match. Played cards and one drawn card in
    /// each turn do not count.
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
