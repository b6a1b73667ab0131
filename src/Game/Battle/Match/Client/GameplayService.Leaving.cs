using Korvu.Audio;
using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Gameplay;

// The ways in which a match ends too early.
public sealed partial class GameplayService
{
    /// <summary>
    /// Gives the match up, and leads back to the menus. The server knows whether it is lost: it may have been away
    /// itself.
    /// </summary>
    public async Task DisconnectedDuringGame()
    {
        // Once it is decided, a lost line takes nothing back, and the results lead to the menus.
        if (localPlayerDisconnected || gameState.gameEnded || !matchmakingService.InGame)
            return;
        localPlayerDisconnected = true;
        NetworkingService.Client.LeaveRoom();
        RemovePlayers();
        Panels.ShowDisconnected();
        try
        {
            var opponent = gameState.currentOpponent;
            var isCounted = await Account.EndMatchResults(new EndMatchRequestData
            {
                victory = false,
                matchType = (int)matchmakingService.MatchType,
                korvuID = Account.CurrentPlayerDeck?.kavomariID ?? 0,
                opponentName = opponent?.playerName ?? "",
                opponentKorvuId = opponent?.korvuData?.id ?? 0,
                playerDisconnected = true,
            });
            if (isCounted is { } isLost)
                Panels.ShowDisconnectedNotice(isLost);
            else
                TellVerdict().Forget();
        }
        catch (Exception error)
        {
            // The player must get back to the menus all the same.
            Log.Unhandled(error);
        }
        ReturnToHub();
    }

    /// <summary>After an outage the server waits for both players before it decides on their match.</summary>
    static async Task TellVerdict()
    {
        if (await Account.HearVerdict() is { } isLost && !matchmakingService.InGame)
            Panels.ShowDisconnectedNotice(isLost);
    }

    public void EndGameWithoutRewards()
    {
        EventManager.Fire(this, new Au_PlayerResigned());
        NetworkingService.Client.LeaveRoom();
        RemovePlayers();
        ReturnToHub();
    }

    /// <summary>Takes the match apart for somebody who is on his way elsewhere.</summary>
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

    /// <summary>While the player was elsewhere the connection may have ended, as on a machine that slept.</summary>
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
