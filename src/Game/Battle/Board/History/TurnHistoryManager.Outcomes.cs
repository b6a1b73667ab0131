using System.Runtime.InteropServices;

namespace Korvu.Gameplay;

// What comes of each deed. What has become of everybody is seen once all is over.
public sealed partial class TurnHistoryManager
{
    readonly Census census = new();

    /// <summary>Whom an effect has knocked out since the latest deed.</summary>
    readonly HashSet<Target> knockedOut = [];

    /// <summary>Whom an effect will knock out in some turns, or change, and the card that it comes from.</summary>
    readonly Dictionary<Target, Target> doomed = [], awaiting = [];

    /// <summary>The deed whose outcome is still to come.</summary>
    TurnAction? latest;
    bool isSettled = true;

    /// <summary>Called when the outcome of a deed is known.</summary>
    internal Action OutcomeKnown { get; set; } = static () => { };

    /// <summary>Remembers whom an effect knocks out, and what is to come of it in some turns.</summary>
    void NoteFate(RuntimeCard? card, RuntimeAbility ability, AvailableTargets reached)
    {
        var (isKnockOut, victims) = (ability.abilityEffectType is AbilityEffect.DestroyTarget or AbilityEffect.DestroyTargetAbsorbLife, reached.availableCards.Select(TargetOf));
        if (!ability.Names(AbilityKeywords.Delay))
        {
            if (isKnockOut)
                knockedOut.UnionWith(victims);
        }
        else if (card is not null)
            foreach (var who in victims.Concat(reached.availablePlayers.Select(static player => new Target(player.photonID, NoCard))))
                (isKnockOut ? doomed : awaiting)[who] = TargetOf(card);
    }

    protected override void Update()
    {
        // At the end of a match the last play still goes on when no other may begin.
        if (!isSettled && GameplayService.steps.IsSettled && !GameplayService.gameState.gameEnded)
            Settle();
    }

    /// <summary>Whatever has changed came of the latest deed, or of a card that has answered it.</summary>
    void Settle()
    {
        var changes = census.Take(GameplayService.gameState,
            // In a lesson they come when somebody speaks of them.
            GameplayService.Account.HasCompletedFTUE ? CardsWon : null);
        foreach (ref var change in CollectionsMarshal.AsSpan(changes))
            if (change.fate == Fate.Falls)
                change = change with { IsKnockedOut = knockedOut.Contains(change.who) || MeetsDoom(change.who) };
            else if (change.IsDelayed)
                change = change with { IsKnockedOut = doomed.ContainsKey(change.who) };
            else if (change.IsDue && latest is null && awaiting.Remove(change.who, out var card))
                answers.Add(new(card, AbilityEffect.ChangeStats, [], [change.who]));
        if (currentTurn is not null)
        {
            if (latest is not null)
                changes.AddRange(SparedBy(latest, currentTurn, changes));
            if (changes.Count > 0)
                Share(changes, currentTurn);
        }
        answers.Clear();
        shares.Forget();
        knockedOut.Clear();
        latest?.IsOpen = false;
        (latest, isSettled) = (null, true);
        OutcomeKnown();
    }

    /// <summary>What was to come in some turns comes between two of them, and is told of the card that it was.</summary>
    bool MeetsDoom(Target fallen)
    {
        if (!doomed.Remove(fallen, out var card) || latest is not null)
            return false;
        answers.Add(new(card, AbilityEffect.DestroyTarget, [fallen], []));
        return true;
    }

    /// <summary>Whom the deed was to hurt, and who has lost nothing by it.</summary>
    List<Outcome> SparedBy(TurnAction deed, Turn turn, List<Outcome> changes)
    {
        var struck = new Target(turn.photonViewID == playerPhotonID ? opponentPhotonID : playerPhotonID, deed.cardID2);
        var isBlow = !deed.korvPowerUsed && deed.actionType is ActionType.AttackKorvu or ActionType.AttackBoardCreature;
        return [.. (isBlow ? deed.threatened.Append(struck) : deed.threatened)
            .Where(who => !changes.Exists(change => who.Means(change.who)))
            .Select(static who => new Outcome(who) { IsSpared = true })];
    }

    void Share(List<Outcome> changes, Turn turn)
    {
        var fallen = changes.FindAll(static change => change.fate == Fate.Falls).ConvertAll(static change => change.who);
        if (latest is null)
            BringForward(fallen, turn);
        TellAnswers(changes, turn);
        if (latest is not null)
            Give(latest, change => latest.Names(change.who, turn));
        TellFollowers(changes, turn, fallen);
        var rest = latest;
        if (rest is null)
        {
            // Between two turns whatever was lent wears off by itself, and an empty deck brings no card. Who can do more than before is told.
            changes.RemoveAll(static change => change is { attack: <= 0, life: >= 0, fate: Fate.Stays, cards: <= 0, barks: 0, Won: [] } && !change.Lost.Contains(CardPassivesEnum.Stun));
            if (changes.Count == 0)
                return;
            changes = changes.ConvertAll(static change => change with { attack = Math.Max(0, change.attack) });
            turn.turnActions.Add(rest = AnswerIn(turn));
        }
        Give(rest, static _ => true);

        void Give(TurnAction deed, Predicate<Outcome> isMeant)
        {
            deed.outcomes.AddRange(changes.FindAll(isMeant).Select(change => change with { IsLent = change.attack != 0 && deed.borrowers.Exists(who => who.Means(change.who)) }));
            changes.RemoveAll(isMeant);
        }
    }

    /// <summary>Who falls by the card that begins a turn leaves the table before that turn is known to have begun.</summary>
    void BringForward(List<Target> fallen, Turn turn)
    {
        if (gameTurns is not [.., var before, _])
            return;
        foreach (var grave in before.Deeds.Where(deed => deed.actionType == ActionType.MoveToGraveyard && fallen.Exists(who => who.cardID == deed.cardID1)).ToList())
        {
            before.turnActions.Remove(grave);
            turn.turnActions.Add(grave);
        }
    }

    /// <summary>Each turn brings a card by itself.</summary>
    int CardsWon(PlayerInfo player)
    {
        var own = gameTurns.Where(turn => turn.photonViewID == player.photonID).ToList();
        return player.hand.numCards + own.Sum(static turn => turn.turnActions.Count(static action => action.actionType == ActionType.PlayHandCard)) - own.Count;
    }

    internal static Target TargetOf(RuntimeCard card) => new(card.ownerPlayer!.photonID, card.cardId, card.instanceId);
}
