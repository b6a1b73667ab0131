namespace Korvu.Gameplay;

/// <summary>The actions in each turn of a match, and what they have changed.</summary>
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

        /// <summary>A card has acted by itself, or something has changed without a known cause.</summary>
        Reaction = 4,
    }

    public IReadOnlyList<Turn> TurnHistory => gameTurns;

    public void OnStartGame(int _playerPhotonID, int _opponentPhotonID)
    {
        if (idsSet)
            return;
        (playerPhotonID, opponentPhotonID, idsSet) = (_playerPhotonID, _opponentPhotonID, true);
        GameplayService.steps.BeforeNextStep += RecordChanges;
    }

    public void OnEndGame()
    {
        idsSet = false;
        GameplayService.steps.BeforeNextStep -= RecordChanges;
    }

    public void OnTurnStarted(int photonViewID)
    {
        gameTurns.Add(currentTurn = new Turn(photonViewID, photonViewID == playerPhotonID, []));
        mustRecordChanges = true;
    }

    public void AddTurnAction(ActionType type, int photonViewID, CardID cardID1, CardID cardID2, bool korvPowerUsed)
    {
        if (currentTurn is null)
            return;
        var action = new TurnAction(type, cardID1, cardID2, korvPowerUsed);
        currentTurn.turnActions.Add(action);
        if (type != ActionType.MoveToGraveyard)
        {
            currentAction = action;
            // Only the turn's owner can play a card, attack or use a power.
            action.IsInProgress = currentTurn.HasTurnOwnerActed = mustRecordChanges = true;
        }
        OnChanged();
    }

    public void AddTurnAction(ActionType type, bool isPlayer, CardID cardID) =>
        AddTurnAction(type, isPlayer ? playerPhotonID : opponentPhotonID, cardID, NoCard, korvPowerUsed: false);

    public int GetTotalNumberOfActions() => gameTurns.Sum(turn => turn.turnActions.Count);

    public sealed record Turn(int photonViewID, bool isPlayerTurn, List<TurnAction> turnActions)
    {
        internal bool HasTurnOwnerActed { get; set; }

        /// <summary>Leaves out deaths that are already an outcome of another action.</summary>
        internal IEnumerable<TurnAction> ShownActions => turnActions.Where(action =>
            action.actionType != ActionType.MoveToGraveyard
            || !turnActions.Exists(other => other.Deaths.Any(target => target.cardID == action.cardID1)));
    }

    public sealed record TurnAction(ActionType actionType, CardID cardID1, CardID cardID2, bool korvPowerUsed)
    {
        /// <summary>
        /// The card of <see cref="cardID1"/> together with its owner. Null unless the card has acted by itself.
        /// </summary>
        internal Target? reactingCard { get; init; }

        internal bool IsReactionOfCardInHand { get; set; }

        internal bool HappenedAtEndOfPlayersTurn { get; set; }

        /// <summary>Always empty for an attack, whose target is <see cref="cardID2"/>.</summary>
        internal readonly List<Target> targets = [];

        /// <summary>Those without an <see cref="Outcome"/> are shown as having avoided the damage.</summary>
        internal readonly HashSet<Target> targetsOfDamage = [];

        internal readonly List<Outcome> outcomes = [];

        internal bool IsInProgress { get; set; }

        internal bool IsAttack =>
            !korvPowerUsed && actionType is ActionType.AttackKorvu or ActionType.AttackBoardCreature;

        internal bool HasNoCause => actionType == ActionType.Reaction && cardID1 == NoCard;

        internal IEnumerable<Target> Deaths =>
            outcomes.Where(static outcome => outcome.addOrRemove == AddOrRemove.Removed)
                .Select(static outcome => outcome.target);

        internal void Add(Outcome change)
        {
            var index = outcomes.FindIndex(outcome => outcome.target == change.target);
            if (index < 0)
                outcomes.Add(change);
            else
                outcomes[index] += change;
        }

        internal bool Involves(Target target, Turn turn)
        {
            var targetIsHero = target.cardID == NoCard;
            return targets.Contains(target) || (target.photonViewID == turn.photonViewID
                ? !targetIsHero && target.cardID == cardID1
                : target.cardID == cardID2 && (!targetIsHero || actionType == ActionType.AttackKorvu));
        }

        internal (Outcome? ActorOutcome, List<Outcome> OtherOutcomes) SplitOutcomes(Turn turn, int attackedPlayerID)
        {
            var remainingOutcomes = outcomes.ToList();
            Outcome? actorOutcome =
                cardID1 == NoCard ? null : TakeOutcome(reactingCard ?? new(turn.photonViewID, cardID1));
            List<Target> allTargets = IsAttack ? [new(attackedPlayerID, cardID2)] : targets;
            return (actorOutcome, [.. allTargets.ConvertAll(TakeOutcome), .. remainingOutcomes]);

            Outcome TakeOutcome(Target target)
            {
                var index = remainingOutcomes.FindIndex(candidate =>
                    !candidate.WasCreatedInHand && target.Matches(candidate.target));
                if (index < 0)
                    return new(target);
                var outcome = remainingOutcomes[index];
                remainingOutcomes.RemoveAt(index);
                return outcome;
            }
        }
    }

    /// <summary>A card or a hero. For a hero, cardID is <see cref="NoCard"/>.</summary>
    internal readonly record struct Target(int photonViewID, CardID cardID, int instanceID = 0)
    {
        /// <summary>A target without an instance id matches all copies of its card.</summary>
        public bool Matches(Target other) => other == this || instanceID == 0 && other with { instanceID = 0 } == this;
    }
}
