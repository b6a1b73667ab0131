namespace Korvu.Gameplay;

/// <summary>What has happened in each turn.</summary>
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
        AttackBoardCreature = 2,
        MoveToGraveyard = 3,

        /// <summary>What a card does by itself, or with <see cref="NoCard"/> the course of the match.</summary>
        Answer = 4,
    }

    public IReadOnlyList<Turn> TurnHistory => gameTurns;

    public void OnStartGame(int _playerPhotonID, int _opponentPhotonID)
    {
        if (idsSet)
            return;
        (playerPhotonID, opponentPhotonID, idsSet) = (_playerPhotonID, _opponentPhotonID, true);
        GameplayService.steps.Settled += Settle;
    }

    public void OnEndGame()
    {
        idsSet = false;
        GameplayService.steps.Settled -= Settle;
    }

    /// <summary>All is over, also what came a moment after the last deed.</summary>
    public void OnDecided() => Settle();

    public void OnTurnStarted(int photonViewID)
    {
        gameTurns.Add(currentTurn = new Turn(photonViewID, photonViewID == playerPhotonID, []));
        isSettled = false;
    }

    /// <summary>Belongs to the turn in which it happens, whoever does it.</summary>
    public void AddTurnAction(ActionType type, int photonViewID, CardID cardID1, CardID cardID2, bool korvPowerUsed)
    {
        var action = new TurnAction(type, cardID1, cardID2, korvPowerUsed);
        currentTurn?.turnActions.Add(action);
        if (type == ActionType.MoveToGraveyard || currentTurn is null)
            return;
        action.IsOpen = true;
        (latest, isSettled) = (action, false);
    }

    public void AddTurnAction(ActionType type, bool isPlayer, CardID cardID) =>
        AddTurnAction(type, isPlayer ? playerPhotonID : opponentPhotonID, cardID, NoCard, korvPowerUsed: false);

    public int GetTotalNumberOfActions() => gameTurns.Sum(turn => turn.turnActions.Count);

    public sealed record Turn(int photonViewID, bool isPlayerTurn, List<TurnAction> turnActions)
    {
        /// <summary>The player was there in this turn of his: he did something, or at least ended it himself.</summary>
        internal bool IsAttended
        {
            get => field || turnActions.Exists(static action =>
                action.actionType is not (ActionType.Answer or ActionType.MoveToGraveyard));
            set;
        }

        /// <summary>What is worth telling. A fighter who fell is told with the deed that felled him.</summary>
        internal IEnumerable<TurnAction> Deeds => turnActions.Where(action =>
            action.actionType != ActionType.MoveToGraveyard
            || !turnActions.Exists(other => other.Fallen.Any(who => who.cardID == action.cardID1)));
    }

    public sealed record TurnAction(ActionType actionType, CardID cardID1, CardID cardID2, bool korvPowerUsed)
    {
        /// <summary>The card that answers, on whichever side.</summary>
        internal Target? answering { get; init; }

        /// <summary>The card answered from a hand. Nobody has played it yet.</summary>
        internal bool IsInHand { get; set; }

        /// <summary>It came after the player had ended his turn and looked away.</summary>
        internal bool IsLate { get; set; }

        /// <summary>Whom a played card or a power has reached. That of an attack is <see cref="cardID2"/>.</summary>
        internal readonly List<Target> targets = [];

        /// <summary>Those of them whom it hurts, unless something protects them.</summary>
        internal readonly HashSet<Target> threatened = [];

        internal readonly List<Outcome> outcomes = [];

        /// <summary>More may come of it.</summary>
        internal bool IsOpen { get; set; }

        internal bool IsBlow =>
            !korvPowerUsed && actionType is ActionType.AttackKorvu or ActionType.AttackBoardCreature;

        /// <summary>It belongs to the course of the match: nobody has done it.</summary>
        internal bool IsCourse => actionType == ActionType.Answer && cardID1 == NoCard;

        internal IEnumerable<Target> Fallen =>
            outcomes.Where(static outcome => outcome.fate == Fate.Falls).Select(static outcome => outcome.who);

        /// <summary>Adds a change to all that this deed has done to the same card or hero before.</summary>
        internal void Add(Outcome change)
        {
            var at = outcomes.FindIndex(other => other.who == change.who);
            if (at < 0)
                outcomes.Add(change);
            else
                outcomes[at] += change;
        }

        /// <summary>Whether somebody did it, or was its target.</summary>
        internal bool Names(Target who, Turn turn) => targets.Contains(who) || (who.photonViewID == turn.photonViewID
            ? who.cardID != NoCard && who.cardID == cardID1
            : who.cardID == cardID2 && (who.cardID != NoCard || actionType == ActionType.AttackKorvu));

        /// <summary>What has become of the one who did it, if anybody did, and of everybody whom it reached.</summary>
        internal (Outcome? Actor, List<Outcome> Reached) Tell(Turn turn, int opponentID)
        {
            var others = outcomes.ToList();
            Outcome? actor = cardID1 == NoCard ? null : Take(answering ?? new(turn.photonViewID, cardID1));
            var reached = targets.ToList();
            if (IsBlow)
                reached.Insert(0, new(opponentID, cardID2));
            return (actor, [.. reached.ConvertAll(Take), .. others]);

            Outcome Take(Target who)
            {
                var at = others.FindIndex(other => !other.IsInHand && who.Means(other.who));
                if (at < 0)
                    return new(who);
                var found = others[at];
                others.RemoveAt(at);
                return found;
            }
        }
    }

    /// <summary>A card in the match, or with <see cref="NoCard"/> the player's hero.</summary>
    internal readonly record struct Target(int photonViewID, CardID cardID, int instanceID = 0)
    {
        /// <summary>An attack tells its card, but not which of several copies.</summary>
        public bool Means(Target other) => other == this || instanceID == 0 && other with { instanceID = 0 } == this;
    }
}
