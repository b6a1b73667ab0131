using Korvu.Audio;
using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Gameplay;

// Leaves a match before its end.
public sealed partial class GameplayService
{
    /// <summary>
    /// Leaves the match after the connection was lost. The server decides whether the match counts as a defeat, because
    /// the server itself may have caused the problem.
    /// </summary>
    public async Task DisconnectedDuringGame()
    {
        if (localPlayerDisconnected || gameState.gameEnded || !matchmakingService.InGame)
            return;
        localPlayerDisconnected = true;
        NetworkingService.Client.LeaveRoom();
        RemovePlayers();
        Panels.ShowConnectionLost();
        try
        {
            var opponent = gameState.currentOpponent;
            var serverDecision = await Account.EndMatchResults(new EndMatchRequestData
            {
                victory = false,
                matchType = (int)matchmakingService.MatchType,
                korvuID = Account.CurrentPlayerDeck?.kavomariID ?? 0,
                opponentName = opponent?.playerName ?? "",
                opponentKorvuId = opponent?.korvuData?.id ?? 0,
                playerDisconnected = true,
            });
            if (serverDecision is { } isDefeat)
                Panels.ShowInterruptedMatchResult(isDefeat);
            else
                ShowServerDecision().Forget();
        }
        catch (Exception error)
        {
            // The player must return to the menus in any case.
            Log.UnhandledError(error);
        }
        ReturnToHub();
    }

    /// <summary>
    /// Waits until the server has decided whether the match counts as a defeat, and shows the decision. After an outage
    /// of the server, this can take until both players have returned.
    /// </summary>
    static async Task ShowServerDecision()
    {
        if (await Account.WaitForServerDecision() is { } isDefeat && !matchmakingService.InGame)
            Panels.ShowInterruptedMatchResult(isDefeat);
    }

    /// <summary>
    /// Whether the player can leave the match without a defeat, because the opponent has been inactive for too long.
    /// </summary>
    public bool CanLeaveWithoutDefeat =>
        battle?.Get<ConnectionMonitor>() is { Problem: ConnectionProblem.InactiveOpponent };

    public void EndGameWithoutRewards()
    {
        EventManager.Fire(this, new Au_PlayerResigned());
        NetworkingService.Client.LeaveRoom();
        RemovePlayers();
        ReturnToHub();
    }

    /// <summary>Leaves the match without returning to the menus.</summary>
    public void LeaveMatch()
    {
        NetworkingService.Client.LeaveRoom();
        RemovePlayers();
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        networkingService.GameFinished();
    }

    protected override void OnQuit()
    {
        NetworkingService.Client?.LeaveRoom();
        base.OnQuit();
    }

    void OnTimeout() => DisconnectedDuringGame().Forget();

    /// <summary>
    /// When the player returns to the window, leaves the match if the connection was lost in the meantime, for example
    /// because the computer slept.
    /// </summary>
    void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus && Account.HasCompletedFTUE
            && NetworkingService.Client.State is ClientState.Disconnecting or ClientState.Disconnected)
            DisconnectedDuringGame().Forget();
    }

    static void RemovePlayers()
    {
        foreach (var player in gameState.players.Values.ToArray())
            (player.player as Player)?.Leave();
    }

    static void ReturnToHub()
    {
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        networkingService.GameFinished();
        Panels.ShowNavBar();
        GameFSM.FSM.ChangeState("Hub");
    }
}
