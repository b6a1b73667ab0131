namespace Korvu.Gameplay;

// Finds out what each action has changed, and what cards do by themselves. The state of the table is compared whenever
// an effect begins or ends. All changes since the last comparison belong to the innermost effect in progress or, if
// there is none, to the action itself.
public sealed partial class TurnHistoryManager
{
    readonly TableSnapshot table = new();
    readonly HandSnapshot hands = new();

    /// <summary>The effects in progress. Each of them has started during the previous one.</summary>
    readonly Stack<Cause> open = [];

    /// <summary>
    /// All effects since the latest action. Changes of the hands are only known when everything has ended.
    /// </summary>
    readonly List<Cause> causes = [];

    /// <summary>Delayed effects, by their future targets.</summary>
    readonly Dictionary<Target, Cause> delayed = [];

    /// <summary>What cards have done by themselves since the latest action.</summary>
    readonly List<TurnAction> reactions = [];

    /// <summary>The action whose results are not complete yet.</summary>
    TurnAction? latest;
    bool isSettled = true;

    /// <summary>Called when the results of an action are complete.</summary>
    internal Action OutcomeKnown { get; set; } = static () => { };

    /// <param name="card">Null for a creature's power.</param>
    /// <returns>Whether this adds new targets to the latest action.</returns>
    internal bool BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets)
    {
        RecordChanges();
        var isPlayed = latest is { actionType: ActionType.PlayHandCard } && latest.cardID1 == card?.cardId;
        var isDeed = card is null ? latest is { korvPowerUsed: true }
            : isPlayed && ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo;
        // The permanent effect of a card on others starts when the card is played.
        var isGift = isPlayed && ability.triggerType == TriggerTypes.WhileActive;
        List<Target> reached =
            [.. targets.availablePlayers.Select(HeroOf), .. targets.availableCards.Select(TargetOf)];
        var cause = new Cause(card, ability, reached, IsDirect: card is null || isDeed || isGift);
        open.Push(cause);
        if (ability.Has(AbilityKeywords.Delay))
            reached.ForEach(who => delayed[who] = cause with { IsDirect = card is null });
        else
            causes.Add(cause);
        if (cause.IsFromHand)
            ActionOf(cause.By).IsInHand = true;
        return isDeed && AddTargets(latest!, cause);
    }

    /// <summary>Called when the innermost effect has ended.</summary>
    internal void EndEffect()
    {
        RecordChanges();
        open.TryPop(out _);
    }

    protected override void Update()
    {
        // At the end of a match, the last action continues although no new one can begin.
        if (!isSettled && GameplayService.steps.IsSettled && !GameplayService.gameState.gameEnded)
            Settle();
    }

    /// <summary>Adds the targets of a played card or a power. Returns whether there are new ones.</summary>
    bool AddTargets(TurnAction deed, Cause cause)
    {
        var reached = cause.Targets.FindAll(who => cause.Card is null || who != TargetOf(cause.Card));
        // Drawing a card or summoning a fighter has no targets.
        if (cause.Ability.abilityEffectType != AbilityEffect.ChangeStats)
            reached.Remove(new(currentTurn!.photonViewID, NoCard));
        if (cause.HurtsAllTargets)
            deed.threatened.UnionWith(reached);
        var others = reached.Except(deed.targets).ToList();
        deed.targets.AddRange(others);
        return others.Count > 0;
    }

    void RecordChanges()
    {
        var changes = table.FindChanges(GameplayService.gameState);
        open.TryPeek(out var innermost);
        foreach (var change in changes)
        {
            var (who, cause) = (change.who, innermost);
            // Delayed effects happen between two turns.
            if (latest is null && change is { IsDue: true } or { fate: Fate.Dies }
                && delayed.Remove(who, out var earlier))
                causes.Add(cause = earlier);
            var isMeant = cause?.Targets.Contains(who) == true || latest?.Involves(who, currentTurn!) == true;
            AddChange(isMeant ? cause?.By : FindEndedAura(change, changes) ?? cause?.By, change with
            {
                IsTemporary = change.attack != 0 && cause is { IsTemporary: true },
                IsKnockedOut = change is { IsDelayed: true } or { fate: Fate.Dies } && cause is { IsKnockOut: true },
            });
        }
    }

    void RecordHandChanges()
    {
        // In the tutorial, the script adds cards to the hand. That is not part of the match.
        if (!GameplayService.Account.HasCompletedFTUE)
            return;
        foreach (var change in hands.FindChanges(GameplayService.gameState, CountGainedCards))
            AddChange(causes.FindLast(cause => cause.ChangesHandOf(change.who.photonViewID))?.By, change);
    }

    /// <param name="by">The card that has acted by itself. Null if the change is a result of the player's
    /// action.</param>
    void AddChange(Target? by, Outcome change)
    {
        // If an attacking fighter summons others, or changes its target in additional ways, that is shown together with
        // the attack.
        if (latest is not null && by?.photonViewID == currentTurn!.photonViewID && by?.cardID == latest.cardID1
            && (change.fate == Fate.Appears || change is { attack: 0, life: 0 }
                && latest.Involves(change.who, currentTurn)))
            by = null;
        var told = ActionOf(by);
        // The end of temporary bonuses is not reported.
        told.Add(told.HasNoCause ? change with { attack = Math.Max(0, change.attack) } : change);
    }

    /// <summary>
    /// The entry for a card that has acted by itself. Without a card, the entry for the player's action or for the
    /// general course of the match.
    /// </summary>
    TurnAction ActionOf(Target? card)
    {
        if (card is null && latest is not null)
            return latest;
        if (reactions.Find(answer => answer.reactingCard == card) is { } known)
            return known;
        reactions.Add(new(ActionType.Reaction, card?.cardID ?? NoCard, NoCard, korvPowerUsed: false)
        {
            reactingCard = card,
        });
        return reactions[^1];
    }

    /// <summary>Finds a dead card whose permanent effect on others has ended with it.</summary>
    static Target? FindEndedAura(Outcome change, List<Outcome> changes)
    {
        var who = change.who;
        if (change.fate == Fate.Appears || who.cardID == NoCard
            || change is { attack: >= 0, life: >= 0, LostKeywords: [] })
            return null;
        var at = changes.FindIndex(other => other.fate == Fate.Dies && other.who != who
            && other.who.photonViewID == who.photonViewID && HasAura(other.who));
        return at < 0 ? null : changes[at].who;
    }

    static bool HasAura(Target who) => CardService.instance.GetCard(who.cardID) is { } card
        && (card.abilityData.Exists(static ability => ability.triggerID == (int)TriggerTypes.WhileActive)
            || card.keywords.Exists(static keyword =>
                (CardPassivesEnum)keyword.passiveId is CardPassivesEnum.Alpha or CardPassivesEnum.Beta));

    /// <summary>Called when the latest action and everything that followed from it has ended.</summary>
    void Settle()
    {
        RecordChanges();
        RecordHandChanges();
        if (currentTurn is not null)
            AddReactions(currentTurn);
        open.Clear();
        causes.Clear();
        reactions.Clear();
        latest?.IsOpen = false;
        (latest, isSettled) = (null, true);
        OutcomeKnown();
    }

    void AddReactions(Turn turn)
    {
        if (latest is null)
            MoveDeathsToNewTurn(turn);
        else
        {
            latest.outcomes.RemoveAll(static change => change.IsEmpty);
            latest.outcomes.AddRange(FindUnhurt(latest, turn));
        }
        foreach (var answer in reactions)
        {
            answer.outcomes.RemoveAll(change => change.IsEmpty || answer.HasNoCause && IsUsual(change));
            if (answer.outcomes.Count == 0)
                continue;
            answer.IsLate = latest is null && turn is { isPlayerTurn: true, IsAttended: true };
            // If a fighter has died in the attack, its reaction happened before.
            var isEarlier = latest is { IsAttack: true }
                && answer.outcomes.Exists(change => latest.Deaths.Contains(change.who));
            turn.turnActions.Insert(isEarlier ? turn.turnActions.IndexOf(latest!) : turn.turnActions.Count, answer);
        }
    }

    /// <summary>
    /// Whether a change is a normal part of every turn and not worth reporting. Fighters that recover from a stun are
    /// reported.
    /// </summary>
    static bool IsUsual(Outcome change) => !change.LostKeywords.Contains(CardPassivesEnum.Stun)
        && change is { attack: 0, life: >= 0, fate: Fate.Stays, cards: <= 0, mana: 0, GainedKeywords: [] };

    /// <summary>Finds all targets that should have been hurt but have lost nothing.</summary>
    List<Outcome> FindUnhurt(TurnAction deed, Turn turn)
    {
        var threatened = deed.threatened.ToList();
        if (deed.IsAttack)
            threatened.Add(new(turn.isPlayerTurn ? opponentPhotonID : playerPhotonID, deed.cardID2));
        threatened.RemoveAll(who =>
            reactions.Append(deed).Any(action => action.outcomes.Exists(change => who.Matches(change.who))));
        return threatened.ConvertAll(static who => new Outcome(who) { IsUnhurt = true });
    }

    /// <summary>
    /// A fighter that dies at the start of a turn disappears before the new turn has been registered, so its entry is
    /// moved.
    /// </summary>
    void MoveDeathsToNewTurn(Turn turn)
    {
        if (gameTurns is not [.., var before, _])
            return;
        var fallen = reactions.SelectMany(static answer => answer.Deaths).Select(static who => who.cardID).ToHashSet();
        var graves = before.ShownActions
            .Where(deed => deed.actionType == ActionType.MoveToGraveyard && fallen.Contains(deed.cardID1)).ToList();
        before.turnActions.RemoveAll(graves.Contains);
        turn.turnActions.AddRange(graves);
    }

    /// <summary>The additional cards that a player has gained. Each turn normally brings one.</summary>
    int CountGainedCards(PlayerInfo player)
    {
        var own = gameTurns.FindAll(turn => turn.photonViewID == player.photonID);
        var played = own.SelectMany(static turn => turn.turnActions)
            .Count(static action => action.actionType == ActionType.PlayHandCard);
        return player.hand.numCards + played - own.Count;
    }

    internal static Target HeroOf(PlayerInfo player) => new(player.photonID, NoCard);

    internal static Target TargetOf(RuntimeCard card) => new(card.ownerPlayer!.photonID, card.cardId, card.instanceId);
}
