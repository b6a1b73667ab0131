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

    internal Action OnChanged { get; set; } = static () => { };

    internal void BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets)
    {
        RecordBoardChanges();
        var wasJustPlayed =
            currentAction is { actionType: ActionType.PlayHandCard } && currentAction.cardID1 == card?.cardId;
        var isMainEffect = card is null ? currentAction is { korvPowerUsed: true }
            : wasJustPlayed && ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo;
        var isNewAura = wasJustPlayed && ability.triggerType == TriggerTypes.WhileActive;
        List<Target> affectedTargets =
            [.. targets.availablePlayers.Select(GetHeroTarget), .. targets.availableCards.Select(ToTarget)];
        Target? actingCard = card is null ? null : ToTarget(card);
        var cause = new Cause(card, ability, affectedTargets,
            ReactingCard: isMainEffect || isNewAura ? null : actingCard);
        runningEffects.Push(cause);
        // The history shows a card's delayed effect as a reaction of that card, not as part of the player's action.
        if (ability.HasKeyword(AbilityKeywords.Delay))
            affectedTargets.ForEach(target =>
                delayedEffectsByTarget[target] = cause with { ReactingCard = actingCard });
        else
            effectsSinceLastAction.Add(cause);
        if (cause.IsReactionOfCardInHand)
            GetOrAddAction(cause.ReactingCard).IsReactionOfCardInHand = true;
        if (isMainEffect)
            AddNewTargets(currentAction!, cause);
    }

    internal void EndEffect()
    {
        RecordBoardChanges();
        runningEffects.TryPop(out _);
    }

    /// <summary>Adds to the current turn everything that has changed since the last call.</summary>
    public void RecordChanges()
    {
        if (!idsSet)
            return;
        RecordBoardChanges();
        RecordHandChanges();
        if (currentTurn is not null)
        {
            if (currentAction is null)
                MoveDeathsToNewTurn(currentTurn);
            else
                AddAvoidedDamage(currentAction, currentTurn);
            AddReactionsToTurn(currentTurn);
        }
        runningEffects.Clear();
        effectsSinceLastAction.Clear();
        reactions.Clear();
        currentAction?.IsInProgress = false;
        (currentAction, mustRecordChanges) = (null, false);
        OnChanged();
    }

    protected override void Update()
    {
        // After the end of the match, ShowResult does this.
        if (mustRecordChanges && GameplayService.steps.IsIdle && !GameplayService.gameState.gameEnded)
            RecordChanges();
    }

    void AddNewTargets(TurnAction turnAction, Cause cause)
    {
        var shownTargets = cause.Targets.FindAll(target => cause.Card is null || target != ToTarget(cause.Card));
        if (cause.Ability.abilityEffectType != AbilityEffect.ChangeStats)
            shownTargets.Remove(new(currentTurn!.photonViewID, NoCard));
        if (cause.DamagesAllTargets)
            turnAction.targetsOfDamage.UnionWith(shownTargets);
        var newTargets = shownTargets.Except(turnAction.targets).ToList();
        turnAction.targets.AddRange(newTargets);
        if (newTargets.Count > 0)
            OnChanged();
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
            {
                cause = delayedEffect;
                effectsSinceLastAction.Add(delayedEffect);
            }
            var isDirectlyAffected = cause?.Targets.Contains(target) == true
                || currentAction?.Involves(target, currentTurn!) == true;
            var endedAuraSource = isDirectlyAffected ? null : FindSourceOfEndedAura(change, changes);
            AddChange(endedAuraSource ?? cause?.ReactingCard, change with
            {
                IsAttackChangeTemporary = change.attack != 0 && cause is { EndsWithTurn: true },
                IsDestroyedByEffect = cause is { DestroysTargets: true }
                    && (change.AddedDelayedEffect || change.addOrRemove == AddOrRemove.Removed),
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

    void AddReactionsToTurn(Turn turn)
    {
        // Without an action, the turn is starting or ending. At its start, the player has not acted yet.
        var isEndOfPlayersTurn = currentAction is null && turn is { isPlayerTurn: true, HasTurnOwnerActed: true };
        foreach (var reaction in reactions)
        {
            reaction.outcomes.RemoveAll(change =>
                change.IsTargetUnchanged || reaction.HasNoCause && IsTooMinorToShow(change));
            if (reaction.outcomes.Count == 0)
                continue;
            reaction.HappenedAtEndOfPlayersTurn = isEndOfPlayersTurn;
            var isShownBeforeAttack = currentAction is { IsAttack: true }
                && reaction.outcomes.Exists(change => currentAction.Deaths.Contains(change.target));
            turn.turnActions.Insert(isShownBeforeAttack ? turn.turnActions.IndexOf(currentAction!)
                : turn.turnActions.Count, reaction);
        }
    }

    /// <summary>For example the end of a temporary keyword, but not the end of a stun.</summary>
    static bool IsTooMinorToShow(Outcome change) => !change.LostKeywords.Contains(CardPassivesEnum.Stun)
        && change is
        {
            attack: 0, life: >= 0, addOrRemove: AddOrRemove.None, cards: <= 0,
            mana: 0, GainedKeywords: []
        };

    void AddAvoidedDamage(TurnAction turnAction, Turn turn)
    {
        turnAction.outcomes.RemoveAll(static change => change.IsTargetUnchanged);
        var undamagedTargets = turnAction.targetsOfDamage.ToList();
        if (turnAction.IsAttack)
            undamagedTargets.Add(new(turn.isPlayerTurn ? opponentPhotonID : playerPhotonID, turnAction.cardID2));
        undamagedTargets.RemoveAll(target =>
            reactions.Append(turnAction)
                .Any(action => action.outcomes.Exists(change => target.Matches(change.target))));
        turnAction.outcomes.AddRange(
            undamagedTargets.Select(static target => new Outcome(target) { HasAvoidedDamage = true }));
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
    /// Returns how many more cards the player has received than lost in this match. Played cards do not count as lost,
    /// and the card that is drawn in each turn does not count as received.
    /// </summary>
    int GetNetCardGain(PlayerInfo player)
    {
        var ownTurns = gameTurns.FindAll(turn => turn.photonViewID == player.photonID);
        var playedCount = ownTurns.SelectMany(static turn => turn.turnActions)
            .Count(static action => action.actionType == ActionType.PlayHandCard);
        return player.hand.numCards + playedCount - ownTurns.Count;
    }

    internal static Target GetHeroTarget(PlayerInfo player) => new(player.photonID, NoCard);

    internal static Target ToTarget(RuntimeCard card) =>
        new(card.ownerPlayer!.photonID, card.cardId, card.instanceId);
}
