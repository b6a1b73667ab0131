using Korvu.Audio;
using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Gameplay;

public sealed partial class GameplayService
{
    /// <summary>
    /// Leaves the match because of a lost connection, and returns to the menus. The server decides whether the match
    /// counts as a defeat.
    /// </summary>
    public async Task DisconnectedDuringGame()
    {
        if (localPlayerDisconnected || gameState.gameEnded || !matchmakingService.InGame)
            return;
        localPlayerDisconnected = true;
        NetworkingService.Client.LeaveRoom();
        RemovePlayers();
        Panels.ShowOwnConnectionLost();
        try
        {
            var opponent = gameState.currentOpponent;
            bool? countsAsDefeat = await PlayerData.EndMatchResults(new EndMatchRequestData
            {
                victory = false,
                matchType = (int)matchmakingService.MatchType,
                korvuID = PlayerData.CurrentPlayerDeck?.kavomariID ?? 0,
                opponentName = opponent?.playerName ?? "",
                opponentKorvuId = opponent?.korvuData?.id ?? 0,
                playerDisconnected = true,
            });
            if (countsAsDefeat is null)
                ShowDefeatDecisionLater().Forget();
            else
                Panels.ShowInterruptedMatchResult(countsAsDefeat.Value);
        }
        catch (Exception error)
        {
            Log.UnhandledError(error);
        }
        ReturnToHub();
    }

    static async Task ShowDefeatDecisionLater()
    {
        if (await PlayerData.WaitForDefeatDecision() is { } countsAsDefeat && !matchmakingService.InGame)
            Panels.ShowInterruptedMatchResult(countsAsDefeat);
    }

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

    void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus && PlayerData.HasCompletedFTUE
            && NetworkingService.Client.State is ClientState.Disconnecting or ClientState.Disconnected)
            DisconnectedDuringGame().Forget();
    }

    static void RemovePlayers()
    {
        foreach (var playerInfo in gameState.players.Values.ToArray())
            (playerInfo.player as Player)?.DestroyPlayerObject();
    }

    static void ReturnToHub()
    {
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        networkingService.GameFinished();
        Panels.ShowNavBar();
        GameFSM.FSM.ChangeState("Hub");
    }
}
