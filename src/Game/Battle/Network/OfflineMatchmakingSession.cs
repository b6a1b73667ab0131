/*
 * Runs a match against the computer behind the same interface as an online session. StartSession
 * switches to offline mode and enters a room, at once or after the server connection has closed.
 * OnJoinedRoom prepares the arena and starts the match after a short delay, and CancelSession goes
 * back online.
 */
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Starts a match against the computer in an offline room.</summary>
public sealed class OfflineMatchmakingSession : IMatchmakingSession, IRealtimeCallbacks
{
    /// <summary>
    /// Never reset, so one session object starts at most one match, even if a room is joined again.
    /// </summary>
    bool matchStarted;

#pragma warning disable CS0067 // Never raised: an offline match starts without a search or a wait.
    public event Action? OnMatchJoined;
    public event Action? OnWaitingForPlayers;
#pragma warning restore CS0067
    public event Action? OnMatchReadyToStart;
    public event Action? OnSessionStopped;
    public event Action? OnMatchStart;

    public bool IsRoomCreater => true;

    public bool SessionStarted { get; private set; }

    public bool InGame { get; private set; }

    public bool BothClientsInMatch => true;

    public bool AllowAutomaticFSMTransition { get; set; } = true;

    static NetworkingService networkingService => NetworkingService.instance!;

    static RealtimeClient client => NetworkingService.Client;

    public static OfflineMatchmakingSession StartNewMatchmakingSession()
    {
        var session = new OfflineMatchmakingSession();
        session.StartSession();
        return session;
    }

    public void StartSession()
    {
        if (SessionStarted)
            return;
        SessionStarted = true;
        client.AddCallbacks(this);
        if (client.IsConnected && !client.OfflineMode)
        {
            // The game can only enter the offline room after SetOfflineMode has closed the connection to the server.
            networkingService.OnPlayerDisconnectedEvent += EnterOfflineRoom;
            // The subscription has to come first, because the disconnection caused by this call is
            // what leads into the room.
            networkingService.SetOfflineMode(true);
            return;
        }
        networkingService.SetOfflineMode(true);
        EnterOfflineRoom();
    }

    public void CancelSession()
    {
        if (!SessionStarted)
            return;
        // Cleared first, so that a StartMatch still in its delay ends without opening the battle.
        SessionStarted = InGame = false;
        // If the connection is still closing, its end must no longer lead into a room.
        networkingService.OnPlayerDisconnectedEvent -= EnterOfflineRoom;
        client.RemoveCallbacks(this);
        networkingService.SetOfflineMode(false);
        OnSessionStopped?.Invoke();
    }

    public void OnJoinedRoom()
    {
        GameplayService.Instance!.GetSetNetworkedEnviornment(roomOwner: true, client.Room!);
        OnMatchReadyToStart?.Invoke();
        if (matchStarted)
            return;
        matchStarted = true;
        GlobalCoroutine.StartGlobalCoroutine(StartMatch());
    }

    void EnterOfflineRoom()
    {
        // Without this, a later disconnection would enter a room again. It has no effect when
        // StartSession calls the method directly.
        networkingService.OnPlayerDisconnectedEvent -= EnterOfflineRoom;
        client.JoinRandomOrCreateRoom(new EnterRoomParams(Lobbies.Unranked, new RoomOptions()));
    }

    IEnumerator StartMatch()
    {
        yield return Wait.Seconds(OnlineSessionBase.StartMatchDelay);
        if (!SessionStarted)
            yield break;
        OnMatchStart?.Invoke();
        // Listeners of OnMatchStart still see InGame as false.
        InGame = true;
        if (AllowAutomaticFSMTransition)
            GameFSM.FSM.ChangeState("CardGame");
    }
}
