namespace Korvu.Gameplay;

// Finds out what each action has changed, and what cards do by themselves. The state of the table is compared whenever
// an effect begins or ends. All changes since the last comparison belong to the innermost active effect. If no effect
// is active, they belong to the action itself.
public sealed partial class TurnHistoryManager
{
    readonly TableSnapshot tableSnapshot = new();
    readonly HandSnapshot handSnapshot = new();

    /// <summary>The active effects. Each of them has started during the previous one.</summary>
    readonly Stack<Cause> activeEffects = [];

    /// <summary>
    /// All effects since the latest action. Changes of the hands are assigned to them when all effects have ended.
    /// </summary>
    readonly List<Cause> causes = [];

    /// <summary>Delayed effects, by their future targets.</summary>
    readonly Dictionary<Target, Cause> delayedCauses = [];

    /// <summary>What cards have done by themselves since the latest action.</summary>
    readonly List<TurnAction> reactions = [];

    /// <summary>The action whose results are not complete yet.</summary>
    TurnAction? latestAction;
    bool isComplete = true;

    /// <summary>Called when the results of an action are complete.</summary>
    internal Action OutcomeCompleted { get; set; } = static () => { };

    /// <param name="card">Null for a creature's power.</param>
    /// <returns>Whether this adds new targets to the latest action.</returns>
    internal bool BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets)
    {
        RecordChanges();
        var isPlayed = latestAction is { actionType: ActionType.PlayHandCard } && latestAction.cardID1 == card?.cardId;
        var isMainEffect = card is null ? latestAction is { korvPowerUsed: true }
            : isPlayed && ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo;
        // The permanent effect of a card on other cards starts when the card is played.
        var isPermanentEffect = isPlayed && ability.triggerType == TriggerTypes.WhileActive;
        List<Target> affected =
            [.. targets.availablePlayers.Select(GetHeroTarget), .. targets.availableCards.Select(GetCardTarget)];
        var cause = new Cause(card, ability, affected, IsDirect: card is null || isMainEffect || isPermanentEffect);
        activeEffects.Push(cause);
        if (ability.Has(AbilityKeywords.Delay))
            affected.ForEach(target => delayedCauses[target] = cause with { IsDirect = card is null });
        else
            causes.Add(cause);
        if (cause.IsFromHand)
            GetAction(cause.ActingCard).IsInHand = true;
        return isMainEffect && AddTargets(latestAction!, cause);
    }

    /// <summary>Called when the innermost active effect has ended.</summary>
    internal void EndEffect()
    {
        RecordChanges();
        activeEffects.TryPop(out _);
    }

    protected override void Update()
    {
        // At the end of a match, the last action continues although no other action can begin.
        if (!isComplete && GameplayService.steps.IsIdle && !GameplayService.gameState.gameEnded)
            CompleteAction();
    }

    /// <summary>
    /// Adds the targets of a played card or a power to the action. Returns whether any of them are new.
    /// </summary>
    bool AddTargets(TurnAction turnAction, Cause cause)
    {
        var affected = cause.Targets.FindAll(target => cause.Card is null || target != GetCardTarget(cause.Card));
        // Drawing a card or summoning a fighter has no targets.
        if (cause.Ability.abilityEffectType != AbilityEffect.ChangeStats)
            affected.Remove(new(currentTurn!.photonViewID, NoCard));
        if (cause.DamagesAllTargets)
            turnAction.damageTargets.UnionWith(affected);
        var others = affected.Except(turnAction.targets).ToList();
        turnAction.targets.AddRange(others);
        return others.Count > 0;
    }

    void RecordChanges()
    {
        var changes = tableSnapshot.FindChanges(GameplayService.gameState);
        activeEffects.TryPeek(out var innermost);
        foreach (var change in changes)
        {
            var (target, cause) = (change.target, innermost);
            // Delayed effects happen between two turns.
            if (latestAction is null && change is { WasDelayed: true } or { cardChange: CardChange.Removed }
                && delayedCauses.Remove(target, out var delayedCause))
                causes.Add(cause = delayedCause);
            var isDirectlyAffected = cause?.Targets.Contains(target) == true
                || latestAction?.Involves(target, currentTurn!) == true;
            var endedAura = isDirectlyAffected ? null : FindEndedAura(change, changes);
            AddChange(endedAura ?? cause?.ActingCard, change with
            {
                IsTemporary = change.attack != 0 && cause is { IsTemporary: true },
                IsDestroyedByEffect = change is { HasDelayedChange: true } or { cardChange: CardChange.Removed }
                    && cause is { DestroysTargets: true },
            });
        }
    }

    void RecordHandChanges()
    {
        // In the tutorial, the script adds cards to the hand. They are not reported.
        if (!GameplayService.Account.HasCompletedFTUE)
            return;
        foreach (var change in handSnapshot.FindChanges(GameplayService.gameState, CountGainedCards))
            AddChange(causes.FindLast(cause => cause.ChangesHandOf(change.target.photonViewID))?.ActingCard, change);
    }

    /// <param name="actingCard">The card that has acted by itself. Null if the change is a result of the player's
    /// action.</param>
    void AddChange(Target? actingCard, Outcome change)
    {
        // If an attacking fighter summons others, or changes its target in other ways, the changes are shown together
        // with the attack.
        if (latestAction is not null && actingCard?.photonViewID == currentTurn!.photonViewID
            && actingCard?.cardID == latestAction.cardID1
            && (change.cardChange == CardChange.Added || change is { attack: 0, life: 0 }
                && latestAction.Involves(change.target, currentTurn)))
            actingCard = null;
        var entry = GetAction(actingCard);
        // The end of temporary bonuses is not reported.
        entry.Add(entry.HasNoCause ? change with { attack = Math.Max(0, change.attack) } : change);
    }

    /// <summary>
    /// Returns the entry for a card that has acted by itself. Without a card, returns the latest action or, between
    /// two actions, the entry for changes without a cause.
    /// </summary>
    TurnAction GetAction(Target? card)
    {
        if (card is null && latestAction is not null)
            return latestAction;
        if (reactions.Find(reaction => reaction.reactingCard == card) is { } existing)
            return existing;
        reactions.Add(new(ActionType.Reaction, card?.cardID ?? NoCard, NoCard, korvPowerUsed: false)
        {
            reactingCard = card,
        });
        return reactions[^1];
    }

    /// <summary>Finds a dead card whose permanent effect on this card has ended with its death.</summary>
    static Target? FindEndedAura(Outcome change, List<Outcome> changes)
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

    /// <summary>Completes the latest action after all its effects have ended.</summary>
    void CompleteAction()
    {
        RecordChanges();
        RecordHandChanges();
        if (currentTurn is not null)
            AddReactions(currentTurn);
        activeEffects.Clear();
        causes.Clear();
        reactions.Clear();
        latestAction?.IsInProgress = false;
        (latestAction, isComplete) = (null, true);
        OutcomeCompleted();
    }

    void AddReactions(Turn turn)
    {
        if (latestAction is null)
            MoveDeathsToNewTurn(turn);
        else
        {
            latestAction.outcomes.RemoveAll(static change => change.IsEmpty);
            latestAction.outcomes.AddRange(FindUndamagedTargets(latestAction, turn));
        }
        foreach (var reaction in reactions)
        {
            reaction.outcomes.RemoveAll(change => change.IsEmpty || reaction.HasNoCause && IsRoutineChange(change));
            if (reaction.outcomes.Count == 0)
                continue;
            reaction.IsAfterTurn = latestAction is null && turn is { isPlayerTurn: true, WasPlayerPresent: true };
            // If the reacting card has caused deaths during an attack, its reaction happened before the attack ended.
            var isEarlier = latestAction is { IsAttack: true }
                && reaction.outcomes.Exists(change => latestAction.Deaths.Contains(change.target));
            turn.turnActions.Insert(isEarlier ? turn.turnActions.IndexOf(latestAction!)
                : turn.turnActions.Count, reaction);
        }
    }

    /// <summary>
    /// Whether a change is a normal part of every turn and not worth reporting. Fighters that recover from a stun are
    /// reported.
    /// </summary>
    static bool IsRoutineChange(Outcome change) => !change.LostKeywords.Contains(CardPassivesEnum.Stun)
        && change is { attack: 0, life: >= 0, cardChange: CardChange.None, cards: <= 0, mana: 0, GainedKeywords: [] };

    /// <summary>Finds all targets that should have been damaged but have lost nothing.</summary>
    List<Outcome> FindUndamagedTargets(TurnAction turnAction, Turn turn)
    {
        var undamaged = turnAction.damageTargets.ToList();
        if (turnAction.IsAttack)
            undamaged.Add(new(turn.isPlayerTurn ? opponentPhotonID : playerPhotonID, turnAction.cardID2));
        undamaged.RemoveAll(target =>
            reactions.Append(turnAction)
                .Any(action => action.outcomes.Exists(change => target.Matches(change.target))));
        return undamaged.ConvertAll(static target => new Outcome(target) { IsUndamaged = true });
    }

    /// <summary>
    /// A fighter that dies at the start of a turn disappears before the new turn has been registered. Its entry is
    /// moved from the previous turn to the new one.
    /// </summary>
    void MoveDeathsToNewTurn(Turn turn)
    {
        if (gameTurns is not [.., var previousTurn, _])
            return;
        var deadCards = reactions.SelectMany(static reaction => reaction.Deaths)
            .Select(static target => target.cardID).ToHashSet();
        var deathEntries = previousTurn.ShownActions
            .Where(turnAction => turnAction.actionType == ActionType.MoveToGraveyard
                && deadCards.Contains(turnAction.cardID1)).ToList();
        previousTurn.turnActions.RemoveAll(deathEntries.Contains);
        turn.turnActions.AddRange(deathEntries);
    }

    /// <summary>The cards that a player has gained, except for the card that each turn normally brings.</summary>
    int CountGainedCards(PlayerInfo player)
    {
        var ownTurns = gameTurns.FindAll(turn => turn.photonViewID == player.photonID);
        var played = ownTurns.SelectMany(static turn => turn.turnActions)
            .Count(static action => action.actionType == ActionType.PlayHandCard);
        return player.hand.numCards + played - ownTurns.Count;
    }

    internal static Target GetHeroTarget(PlayerInfo player) => new(player.photonID, NoCard);

    internal static Target GetCardTarget(RuntimeCard card) =>
        new(card.ownerPlayer!.photonID, card.cardId, card.instanceId);
}
