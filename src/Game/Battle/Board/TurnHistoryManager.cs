namespace Korvu.Gameplay;

/// <summary>What has happened in each turn.</summary>
public sealed class TurnHistoryManager : Component
{
    internal static readonly CardID NoCard = new(-1, false);

    readonly List<Turn> gameTurns = [];
    Turn? currentTurn;
    int playerPhotonID, opponentPhotonID;
    bool idsSet;

    public enum ActionType { PlayHandCard = 0, AttackKorvu = 1, AttackBoardCreature = 2, MoveToGraveyard = 3 }

    public IReadOnlyList<Turn> TurnHistory => gameTurns;

    public void OnStartGame(int _playerPhotonID, int _opponentPhotonID)
    {
        if (!idsSet)
            (playerPhotonID, opponentPhotonID, idsSet) = (_playerPhotonID, _opponentPhotonID, true);
    }

    public void OnEndGame() => idsSet = false;

    public void OnTurnStarted(int photonViewID) => gameTurns.Add(currentTurn = new Turn(photonViewID, photonViewID == playerPhotonID, []));

    /// <summary>Belongs to the turn in which it happens, whoever does it.</summary>
    public void AddTurnAction(ActionType type, int photonViewID, CardID cardID1, CardID cardID2, bool korvPowerUsed) =>
        currentTurn?.turnActions.Add(new TurnAction(type, cardID1, cardID2, korvPowerUsed));

    public void AddTurnAction(ActionType type, bool isPlayer, CardID cardID) =>
        AddTurnAction(type, isPlayer ? playerPhotonID : opponentPhotonID, cardID, NoCard, korvPowerUsed: false);

    public int GetTotalNumberOfActions() => gameTurns.Sum(turn => turn.turnActions.Count);

    public sealed record Turn(int photonViewID, bool isPlayerTurn, List<TurnAction> turnActions);

    public sealed record TurnAction(ActionType actionType, CardID cardID1, CardID cardID2, bool korvPowerUsed);
}
