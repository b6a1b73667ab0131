using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Varnkit;

public partial class MasterServerManager
{
    Routine? turnTimer;

    public virtual IEnumerator RunTurn()
    {
        if (gameFinished)
            yield break;
        StartTurn();
        var elapsedSeconds = 0f;
        var hasWarned = false;
        while (!gameFinished && elapsedSeconds <= gameState.turnDuration)
        {
            elapsedSeconds += Time.UnscaledDelta;
            gameState.timeRemaining = gameState.turnDuration - (int)elapsedSeconds;
            if (!hasWarned && gameState.turnDuration - elapsedSeconds < Settings.ShortendedTurnTime)
            {
                hasWarned = true;
                TurnNearlyOver();
            }
            yield return null;
        }
        if (gameFinished)
            yield break;
        gameState.timeRemaining = 0;
        Log.Info("It is the end of the turn!0");
        RequestEndTurn();
    }

    public virtual void StartTurn()
    {
        if (gameFinished)
            return;
        gameState.turnDuration = GetTurnDuration(gameState.GetPlayer(currentPlayerID)!);
        match.StartTurn();
        PerformTurnStartStateInitialization();
        handlers.ForEach(handler => handler.OnStartTurn());
        if (!gameFinished)
            SendToHumans(NetworkProtocol.StartTurn, match.CreateStartTurnMessage);
    }

    public virtual void PerformTurnStartStateInitialization() { }

    public virtual void EndTurn()
    {
        var playerId = currentPlayerID;
        effectSolver!.TryFinishDelayedActions();
        // The devices must receive this event before the cards that players draw at the end of the turn.
        SendToHumans(NetworkProtocol.EndTurn, match.CreateEndTurnMessage);
        handlers.ForEach(handler => handler.OnEndTurn());
        match.Execute(new PlayerAction.EndTurn(playerId));
    }

    /// <summary>Ends the turn and begins the next one.</summary>
    public virtual void StopTurn()
    {
        if (!this.IsAlive())
            return;
        EndTurn();
        turnTimer?.Stop();
        BeginNextTurn();
    }

    /// <summary>Tells all devices that the time is over. The current player's device then ends the turn.</summary>
    public void RequestEndTurn()
    {
        if (!this.IsAlive())
            return;
        turnTimer?.Stop();
        SendToHumans(NetworkProtocol.RequestEndTurn,
            recipient => new RequestEndTurnMessage { viewID = recipient.photonID, activePlayer = currentPlayerID });
    }

    public void TurnNearlyOver() =>
        RaiseNetworkEvent([gameState.currentPlayer!.playerInfo!.ActorNumber], NetworkProtocol.TurnNearlyOver,
            content: null, ReceiverGroup.All);

    /// <param name="player">The player who has won or lost, depending on the type. Null if nobody wins.</param>
    public virtual void EndGame(PlayerInfo? player, EndGameType type)
    {
        if (gameFinished || NetworkingService.Client.Room is null)
            return;
        gameFinished = true;
        var winner = player is null || type == EndGameType.Win ? player : gameState.GetOppositePlayer(player.photonID);
        if (winner?.playerInfo is { } roomMember)
            UpdateCustomRoomRecord(roomMember.ActorNumber);
        RaiseNetworkEvent(actorID: null, NetworkProtocol.EndGame,
            new EndGameMessage { winnerPlayerIndex = winner?.photonID ?? 0 }.SeralizeData(), ReceiverGroup.All);
    }

    void BeginNextTurn()
    {
        if (gameFinished)
            return;
        if (gameState.turnDuration <= 0)
            StartTurn();
        else
            turnTimer = StartRoutine(RunTurn());
    }

    /// <summary>A player who did nothing in the previous turn gets less time.</summary>
    int GetTurnDuration(PlayerInfo player) =>
        gameState.turnDuration == 0 ? 0
        : player.player.isHuman && !player.hasTakenAnyAction ? Settings.ShortendedTurnTime
        : Settings.TimeToTakeTurn;
}
