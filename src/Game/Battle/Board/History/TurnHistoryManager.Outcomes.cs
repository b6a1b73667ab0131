namespace Korvu.Gameplay;

// What comes of each deed, and what cards do by themselves. The table is counted whenever an effect begins or ends.
// Whatever has changed since the last count came of the innermost effect under way, or without one of the deed itself.
public sealed partial class TurnHistoryManager
{
    readonly Census table = new();
    readonly HandCensus hands = new();

    /// <summary>The effects under way. Each began within the one before it.</summary>
    readonly Stack<Cause> open = [];

    /// <summary>All effects since the latest deed. Hands change only when everything is over.</summary>
    readonly List<Cause> causes = [];

    /// <summary>Effects that come in some turns, by whom they will reach.</summary>
    readonly Dictionary<Target, Cause> putOff = [];

    /// <summary>What cards have done by themselves since the latest deed.</summary>
    readonly List<TurnAction> answers = [];

    /// <summary>The deed whose outcome is still to come.</summary>
    TurnAction? latest;
    bool isSettled = true;

    /// <summary>Called when the outcome of a deed is known.</summary>
    internal Action OutcomeKnown { get; set; } = static () => { };

    /// <param name="card">None for a creature's power.</param>
    /// <returns>Whether the latest deed reaches somebody else by it.</returns>
    internal bool BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets)
    {
        Count();
        var isPlayed = latest is { actionType: ActionType.PlayHandCard } && latest.cardID1 == card?.cardId;
        var isDeed = card is null ? latest is { korvPowerUsed: true }
            : isPlayed && ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo;
        // What a card gives to others as long as it is on the table has come with it.
        var isGift = isPlayed && ability.triggerType == TriggerTypes.WhileActive;
        List<Target> reached =
            [.. targets.availablePlayers.Select(HeroOf), .. targets.availableCards.Select(TargetOf)];
        var cause = new Cause(card, ability, reached, IsDeed: card is null || isDeed || isGift);
        open.Push(cause);
        if (ability.Has(AbilityKeywords.Delay))
            reached.ForEach(who => putOff[who] = cause with { IsDeed = card is null });
        else
            causes.Add(cause);
        if (cause.IsFromHand)
            ActionOf(cause.By).IsInHand = true;
        return isDeed && Aim(latest!, cause);
    }

    /// <summary>The innermost effect is over.</summary>
    internal void EndEffect()
    {
        Count();
        open.TryPop(out _);
    }

    protected override void Update()
    {
        // At the end of a match the last play still goes on when no other may begin.
        if (!isSettled && GameplayService.steps.IsSettled && !GameplayService.gameState.gameEnded)
            Settle();
    }

    /// <summary>Notes whom a played card or a power reaches.</summary>
    bool Aim(TurnAction deed, Cause cause)
    {
        var reached = cause.Reached.FindAll(who => cause.Card is null || who != TargetOf(cause.Card));
        // A player who draws a card or summons a fighter aims at nobody.
        if (cause.Ability.abilityEffectType != AbilityEffect.ChangeStats)
            reached.Remove(new(currentTurn!.photonViewID, NoCard));
        if (cause.HurtsEverybody)
            deed.threatened.UnionWith(reached);
        var others = reached.Except(deed.targets).ToList();
        deed.targets.AddRange(others);
        return others.Count > 0;
    }

    void Count()
    {
        var changes = table.Take(GameplayService.gameState);
        open.TryPeek(out var innermost);
        foreach (var change in changes)
        {
            var (who, cause) = (change.who, innermost);
            // An effect that was put off comes between two turns.
            if (latest is null && change is { IsDue: true } or { fate: Fate.Falls }
                && putOff.Remove(who, out var earlier))
                causes.Add(cause = earlier);
            var isMeant = cause?.Reached.Contains(who) == true || latest?.Names(who, currentTurn!) == true;
            Tell(isMeant ? cause?.By : FindLeader(change, changes) ?? cause?.By, change with
            {
                IsLent = change.attack != 0 && cause is { IsLoan: true },
                IsKnockedOut = change is { IsDelayed: true } or { fate: Fate.Falls } && cause is { IsKnockOut: true },
            });
        }
    }

    void CountHands()
    {
        // In a lesson, cards come when somebody speaks of them.
        if (!GameplayService.Account.HasCompletedFTUE)
            return;
        foreach (var change in hands.Take(GameplayService.gameState, CardsWon))
            Tell(causes.FindLast(cause => cause.ChangesHandOf(change.who.photonViewID))?.By, change);
    }

    /// <param name="by">The card that did it by itself. Without one, it came of the deed.</param>
    void Tell(Target? by, Outcome change)
    {
        // Whom a fighter brings by striking is told with the blow, and so is what else he does to whom he strikes.
        if (latest is not null && by?.photonViewID == currentTurn!.photonViewID && by?.cardID == latest.cardID1
            && (change.fate == Fate.Comes || change is { attack: 0, life: 0 } && latest.Names(change.who, currentTurn)))
            by = null;
        var told = ActionOf(by);
        // What was lent wears off without a word.
        told.Add(told.IsCourse ? change with { attack = Math.Max(0, change.attack) } : change);
    }

    /// <summary>What is told of a card that answers, and without one of the deed or the course of the match.</summary>
    TurnAction ActionOf(Target? card)
    {
        if (card is null && latest is not null)
            return latest;
        if (answers.Find(answer => answer.answering == card) is { } known)
            return known;
        answers.Add(new(ActionType.Answer, card?.cardID ?? NoCard, NoCard, korvPowerUsed: false) { answering = card });
        return answers[^1];
    }

    /// <summary>Finds the card that has fallen and taken with it what it had given to another one.</summary>
    static Target? FindLeader(Outcome change, List<Outcome> changes)
    {
        var who = change.who;
        if (change.fate == Fate.Comes || who.cardID == NoCard || change is { attack: >= 0, life: >= 0, Lost: [] })
            return null;
        var at = changes.FindIndex(other => other.fate == Fate.Falls && other.who != who
            && other.who.photonViewID == who.photonViewID && IsLeader(other.who));
        return at < 0 ? null : changes[at].who;
    }

    static bool IsLeader(Target who) => CardService.instance.GetCard(who.cardID) is { } card
        && (card.abilityData.Exists(static ability => ability.triggerID == (int)TriggerTypes.WhileActive)
            || card.keywords.Exists(static keyword =>
                (CardPassivesEnum)keyword.passiveId is CardPassivesEnum.Alpha or CardPassivesEnum.Beta));

    /// <summary>Everything is over that came of the latest deed.</summary>
    void Settle()
    {
        Count();
        CountHands();
        if (currentTurn is not null)
            Write(currentTurn);
        open.Clear();
        causes.Clear();
        answers.Clear();
        latest?.IsOpen = false;
        (latest, isSettled) = (null, true);
        OutcomeKnown();
    }

    void Write(Turn turn)
    {
        if (latest is null)
            BringForward(turn);
        else
        {
            latest.outcomes.RemoveAll(static change => change.IsNothing);
            latest.outcomes.AddRange(FindSpared(latest, turn));
        }
        foreach (var answer in answers)
        {
            answer.outcomes.RemoveAll(change => change.IsNothing || answer.IsCourse && IsUsual(change));
            if (answer.outcomes.Count == 0)
                continue;
            answer.IsLate = latest is null && turn is { isPlayerTurn: true, IsAttended: true };
            // Somebody whom the blow has felled was still standing when the answer hurt him.
            var isEarlier = latest is { IsBlow: true }
                && answer.outcomes.Exists(change => latest.Fallen.Contains(change.who));
            turn.turnActions.Insert(isEarlier ? turn.turnActions.IndexOf(latest!) : turn.turnActions.Count, answer);
        }
    }

    /// <summary>An empty deck brings no card, for one. That somebody can act again is told.</summary>
    static bool IsUsual(Outcome change) => !change.Lost.Contains(CardPassivesEnum.Stun)
        && change is { attack: 0, life: >= 0, fate: Fate.Stays, cards: <= 0, barks: 0, Won: [] };

    /// <summary>Finds whom the deed was to hurt, and who has lost nothing by it.</summary>
    List<Outcome> FindSpared(TurnAction deed, Turn turn)
    {
        var threatened = deed.threatened.ToList();
        if (deed.IsBlow)
            threatened.Add(new(turn.isPlayerTurn ? opponentPhotonID : playerPhotonID, deed.cardID2));
        threatened.RemoveAll(who =>
            answers.Append(deed).Any(action => action.outcomes.Exists(change => who.Means(change.who))));
        return threatened.ConvertAll(static who => new Outcome(who) { IsSpared = true });
    }

    /// <summary>A fighter who falls as a turn begins leaves the table before anybody knows that it has begun.</summary>
    void BringForward(Turn turn)
    {
        if (gameTurns is not [.., var before, _])
            return;
        var fallen = answers.SelectMany(static answer => answer.Fallen).Select(static who => who.cardID).ToHashSet();
        var graves = before.Deeds
            .Where(deed => deed.actionType == ActionType.MoveToGraveyard && fallen.Contains(deed.cardID1)).ToList();
        before.turnActions.RemoveAll(graves.Contains);
        turn.turnActions.AddRange(graves);
    }

    /// <summary>Each turn brings a card by itself.</summary>
    int CardsWon(PlayerInfo player)
    {
        var own = gameTurns.FindAll(turn => turn.photonViewID == player.photonID);
        var played = own.SelectMany(static turn => turn.turnActions)
            .Count(static action => action.actionType == ActionType.PlayHandCard);
        return player.hand.numCards + played - own.Count;
    }

    internal static Target HeroOf(PlayerInfo player) => new(player.photonID, NoCard);

    internal static Target TargetOf(RuntimeCard card) => new(card.ownerPlayer!.photonID, card.cardId, card.instanceId);
}
