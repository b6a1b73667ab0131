namespace Korvu.Gameplay;

/// <summary>What has happened in each turn.</summary>
public sealed partial class TurnHistoryManager : Component
{
    internal static readonly CardID NoCard = new(-1, false);

    readonly List<Turn> gameTurns = [];
    Turn? currentTurn;
    int playerPhotonID, opponentPhotonID;
    bool idsSet;

    /// <summary>An answer is what a card does by itself, or with <see cref="NoCard"/> the course of the match.</summary>
    public enum ActionType { PlayHandCard = 0, AttackKorvu = 1, AttackBoardCreature = 2, MoveToGraveyard = 3, Answer = 4 }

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
        var action = new TurnAction(type, cardID1, cardID2, korvPowerUsed) { IsOpen = type != ActionType.MoveToGraveyard };
        currentTurn?.turnActions.Add(action);
        if (type != ActionType.MoveToGraveyard)
            (latest, isSettled) = (action, false);
    }

    public void AddTurnAction(ActionType type, bool isPlayer, CardID cardID) =>
        AddTurnAction(type, isPlayer ? playerPhotonID : opponentPhotonID, cardID, NoCard, korvPowerUsed: false);

    public int GetTotalNumberOfActions() => gameTurns.Sum(turn => turn.turnActions.Count);

    public sealed record Turn(int photonViewID, bool isPlayerTurn, List<TurnAction> turnActions)
    {
        /// <summary>The player has been there in this turn of his: he has done something, or at least ended it himself.</summary>
        internal bool IsAttended
        {
            get => field || turnActions.Exists(static action => action.actionType is not (ActionType.Answer or ActionType.MoveToGraveyard));
            set;
        }

        /// <summary>What is worth telling. Who fell is told with the deed that he fell by.</summary>
        internal IEnumerable<TurnAction> Deeds => turnActions.Where(action => action.actionType != ActionType.MoveToGraveyard
            || !turnActions.Exists(other => other.outcomes.Exists(outcome => outcome.fate == Fate.Falls && outcome.who.cardID == action.cardID1)));
    }

    public sealed record TurnAction(ActionType actionType, CardID cardID1, CardID cardID2, bool korvPowerUsed)
    {
        /// <summary>Who answers, on whichever side.</summary>
        internal Target? answering { get; init; }

        /// <summary>He did so from a hand, and nobody has played him yet.</summary>
        internal bool IsInHand { get; init; }

        /// <summary>It came when the player had ended his turn, and looked away.</summary>
        internal bool IsLate { get; init; }

        /// <summary>Whom a played card or a power has reached. An attack has one target, which it names itself.</summary>
        internal readonly List<Target> targets = [];

        /// <summary>Those of them whom it hurts, unless something protects them.</summary>
        internal readonly List<Target> threatened = [];

        /// <summary>Those of them to whom it lends something for this turn.</summary>
        internal readonly List<Target> borrowers = [];

        /// <summary>What has come of it, as soon as that is known.</summary>
        internal readonly List<Outcome> outcomes = [];

        /// <summary>More may come of it.</summary>
        internal bool IsOpen { get; set; }

        /// <summary>Whether it tells by itself who that is: whoever did it, or whom he aimed at.</summary>
        internal bool Names(Target who, Turn turn) => targets.Contains(who) || (who.photonViewID == turn.photonViewID
            ? who.cardID != NoCard && who.cardID == cardID1
            : who.cardID == cardID2 && (who.cardID != NoCard || actionType == ActionType.AttackKorvu));

        /// <summary>Who did it, if anybody, and everybody whom it reached, with what each of them has come out of it with.</summary>
        internal (Outcome? Actor, List<Outcome> Reached) Tell(Turn turn, int opponentID)
        {
            var others = outcomes.ToList();
            Outcome? actor = cardID1 == NoCard ? null : Take(answering ?? new(turn.photonViewID, cardID1));
            List<Outcome> reached = actionType == ActionType.AttackKorvu ? [Take(new(opponentID, NoCard))] : cardID2 != NoCard ? [Take(new(opponentID, cardID2))] : [];
            reached.AddRange(targets.Select(Take));
            return (actor, [.. reached, .. others]);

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
        /// <summary>A blow names its card, and not which of several copies.</summary>
        public bool Means(Target other) => other == this || instanceID == 0 && other with { instanceID = 0 } == this;
    }
}
