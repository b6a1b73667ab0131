namespace Korvu.Gameplay;

/// <summary>The history of a match: the actions in each turn, and what they have changed.</summary>
public sealed partial class TurnHistoryManager : Component
{
    internal static readonly CardID NoCard = new(-1, false);

    readonly List<Turn> gameTurns = [];
    Turn? currentTurn;
    int playerPhotonID, opponentPhotonID;
    bool idsSet;

    public enum ActionType
    {
        PlayHandCard = 0,
        AttackKorvu = 1,

        /// <summary>
        /// An attack on a fighter, or the use of a power if <see cref="TurnAction.korvPowerUsed"/> is set.
        /// </summary>
        AttackBoardCreature = 2,

        MoveToGraveyard = 3,

        /// <summary>
        /// A card has acted by itself. If the card is <see cref="NoCard"/>, no card has caused the changes.
        /// </summary>
        Reaction = 4,
    }

    public IReadOnlyList<Turn> TurnHistory => gameTurns;

    public void OnStartGame(int _playerPhotonID, int _opponentPhotonID)
    {
        if (idsSet)
            return;
        (playerPhotonID, opponentPhotonID, idsSet) = (_playerPhotonID, _opponentPhotonID, true);
        GameplayService.steps.BeforeChange += CompleteAction;
    }

    public void OnEndGame()
    {
        idsSet = false;
        GameplayService.steps.BeforeChange -= CompleteAction;
    }

    /// <summary>Completes the last action before the result is shown, if the match has begun.</summary>
    public void OnMatchDecided()
    {
        if (idsSet)
            CompleteAction();
    }

    public void OnTurnStarted(int photonViewID)
    {
        gameTurns.Add(currentTurn = new Turn(photonViewID, photonViewID == playerPhotonID, []));
        areResultsComplete = false;
    }

    public void AddTurnAction(ActionType type, int photonViewID, CardID cardID1, CardID cardID2, bool korvPowerUsed)
    {
        var action = new TurnAction(type, cardID1, cardID2, korvPowerUsed);
        currentTurn?.turnActions.Add(action);
        if (type == ActionType.MoveToGraveyard || currentTurn is null)
            return;
        action.IsInProgress = true;
        (currentAction, areResultsComplete) = (action, false);
    }

    public void AddTurnAction(ActionType type, bool isPlayer, CardID cardID) =>
        AddTurnAction(type, isPlayer ? playerPhotonID : opponentPhotonID, cardID, NoCard, korvPowerUsed: false);

    public int GetTotalNumberOfActions() => gameTurns.Sum(turn => turn.turnActions.Count);

    public sealed record Turn(int photonViewID, bool isPlayerTurn, List<TurnAction> turnActions)
    {
        /// <summary>
        /// Whether the player has acted in this turn or has ended it. Otherwise, the player may have been away.
        /// </summary>
        internal bool WasPlayerPresent
        {
            get => field || turnActions.Exists(static action =>
                action.actionType is not (ActionType.Reaction or ActionType.MoveToGraveyard));
            set;
        }

        /// <summary>
        /// The actions that are worth showing. A death is shown together with the action that caused it.
        /// </summary>
        internal IEnumerable<TurnAction> ShownActions => turnActions.Where(action =>
            action.actionType != ActionType.MoveToGraveyard
            || !turnActions.Exists(other => other.Deaths.Any(target => target.cardID == action.cardID1)));
    }

    public sealed record TurnAction(ActionType actionType, CardID cardID1, CardID cardID2, bool korvPowerUsed)
    {
        /// <summary>The card that has acted by itself, or null.</summary>
        internal Target? reactingCard { get; init; }

        /// <summary>Whether the card acted while it was still in a hand.</summary>
        internal bool IsFromHand { get; set; }

        /// <summary>
        /// Whether the action happened after the player had ended the turn. The player may not have seen it.
        /// </summary>
        internal bool IsAfterTurn { get; set; }

        /// <summary>The targets of a card or a power. The target of an attack is in <see cref="cardID2"/>.</summary>
        internal readonly List<Target> targets = [];

        /// <summary>The targets that should be damaged, unless they are protected.</summary>
        internal readonly HashSet<Target> damageTargets = [];

        internal readonly List<Outcome> outcomes = [];

        /// <summary>Whether further results can follow.</summary>
        internal bool IsInProgress { get; set; }

        internal bool IsAttack =>
            !korvPowerUsed && actionType is ActionType.AttackKorvu or ActionType.AttackBoardCreature;

        /// <summary>Whether no card has caused the changes.</summary>
        internal bool HasNoCause => actionType == ActionType.Reaction && cardID1 == NoCard;

        internal IEnumerable<Target> Deaths =>
            outcomes.Where(static outcome => outcome.cardChange == CardChange.Removed)
                .Select(static outcome => outcome.target);

        /// <summary>Adds a change to the previous changes of the same card or hero.</summary>
        internal void Add(Outcome change)
        {
            var index = outcomes.FindIndex(other => other.target == change.target);
            if (index < 0)
                outcomes.Add(change);
            else
                outcomes[index] += change;
        }

        /// <summary>Whether a card or hero has performed the action or was its target.</summary>
        internal bool Involves(Target target, Turn turn) =>
            targets.Contains(target) || (target.photonViewID == turn.photonViewID
                ? target.cardID != NoCard && target.cardID == cardID1
                : target.cardID == cardID2 && (target.cardID != NoCard || actionType == ActionType.AttackKorvu));

        /// <summary>Returns the changes of the card that has acted, and those of all other cards and heroes.</summary>
        internal (Outcome? Actor, List<Outcome> Others) SplitOutcomes(Turn turn, int opponentID)
        {
            var remainingOutcomes = outcomes.ToList();
            Outcome? actor = cardID1 == NoCard ? null : TakeOutcome(reactingCard ?? new(turn.photonViewID, cardID1));
            var allTargets = targets.ToList();
            if (IsAttack)
                allTargets.Insert(0, new(opponentID, cardID2));
            return (actor, [.. allTargets.ConvertAll(TakeOutcome), .. remainingOutcomes]);

            Outcome TakeOutcome(Target target)
            {
                var index = remainingOutcomes.FindIndex(other => !other.IsNewInHand && target.Matches(other.target));
                if (index < 0)
                    return new(target);
                var outcome = remainingOutcomes[index];
                remainingOutcomes.RemoveAt(index);
                return outcome;
            }
        }
    }

    /// <summary>A card, or a hero. A hero's card is <see cref="NoCard"/>.</summary>
    internal readonly record struct Target(int photonViewID, CardID cardID, int instanceID = 0)
    {
        /// <summary>
        /// Whether both can be the same card. The target of an attack has no instance id, so it matches all copies of
        /// its card.
        /// </summary>
        public bool Matches(Target other) => other == this || instanceID == 0 && other with { instanceID = 0 } == this;
    }
}
