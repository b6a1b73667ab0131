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

    /// <summary>Adds whom a card reaches as it is played, or the power of the creature, to what is told of it.</summary>
    /// <returns>Whether there is more to tell.</returns>
    internal bool AddTargets(RuntimeCard? card, RuntimeAbility ability, AvailableTargets reached)
    {
        if (card is not null && ability.triggerType is not (TriggerTypes.OnPlay or TriggerTypes.Combo))
            return false;
        var action = currentTurn?.turnActions.FindLast(action => card is null
            ? action.korvPowerUsed : action.actionType == ActionType.PlayHandCard && action.cardID1 == card.cardId);
        if (action is null)
            return false;
        // Whoever draws or summons with it aims at nobody.
        var heroes = reached.availablePlayers
            .Where(player => player.photonID != currentTurn!.photonViewID || ability.abilityEffectType == AbilityEffect.ChangeStats)
            .Select(static player => new Target(player.photonID, NoCard));
        var cards = reached.availableCards.Where(other => other != card)
            .Select(static other => new Target(other.ownerPlayer!.photonID, other.cardId, other.instanceId));
        var more = heroes.Concat(cards).Except(action.targets).ToList();
        action.targets.AddRange(more);
        return more.Count > 0;
    }

    public int GetTotalNumberOfActions() => gameTurns.Sum(turn => turn.turnActions.Count);

    public sealed record Turn(int photonViewID, bool isPlayerTurn, List<TurnAction> turnActions);

    public sealed record TurnAction(ActionType actionType, CardID cardID1, CardID cardID2, bool korvPowerUsed)
    {
        /// <summary>Whom a played card or a power has reached. An attack has one target, which it names itself.</summary>
        internal readonly List<Target> targets = [];
    }

    /// <summary>A card in the match, or with <see cref="NoCard"/> the player's hero.</summary>
    internal readonly record struct Target(int photonViewID, CardID cardID, int instanceID = 0);
}
