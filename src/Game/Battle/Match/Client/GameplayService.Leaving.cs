using Korvu.Audio;
using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Gameplay;

// Matches that end early.
public sealed partial class GameplayService
{
    /// <summary>
    /// Leaves the match after the connection was lost. Only the server knows whether the match counts, because the
    /// server itself may have been unavailable.
    /// </summary>
    public async Task DisconnectedDuringGame()
    {
        // A match that is already decided continues with its results.
        if (localPlayerDisconnected || gameState.gameEnded || !matchmakingService.InGame)
            return;
        localPlayerDisconnected = true;
        NetworkingService.Client.LeaveRoom();
        RemovePlayers();
        Panels.ShowDisconnected();
        try
        {
            var opponent = gameState.currentOpponent;
            var countsAsDefeat = await Account.EndMatchResults(new EndMatchRequestData
            {
                victory = false,
                matchType = (int)matchmakingService.MatchType,
                korvuID = Account.CurrentPlayerDeck?.kavomariID ?? 0,
                opponentName = opponent?.playerName ?? "",
                opponentKorvuId = opponent?.korvuData?.id ?? 0,
                playerDisconnected = true,
            });
            if (countsAsDefeat is { } isDefeat)
                Panels.ShowDisconnectedNotice(isDefeat);
            else
                ShowServerDecision().Forget();
        }
        catch (Exception error)
        {
            // The player must return to the menus in any case.
            Log.Unhandled(error);
        }
        ReturnToHub();
    }

    /// <summary>
    /// Shows the server's decision when it is available. After an outage, the server waits for both players before it
    /// decides whether their match counts.
    /// </summary>
    static async Task ShowServerDecision()
    {
        if (await Account.WaitForServerDecision() is { } isLost && !matchmakingService.InGame)
            Panels.ShowDisconnectedNotice(isLost);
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

    /// <summary>Removes the match without returning to the menus.</summary>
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
    /// The connection may have ended while the window was in the background, for example because the computer slept.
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
