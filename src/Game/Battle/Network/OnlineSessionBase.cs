/*
 * Contains the steps that online sessions share. StartSession registers for the room callbacks; a
 * subclass enters the room and calls StartMatch, which opens the battle after a short delay.
 * CancelSession asks to leave the room, and SessionStopped cleans up once that has happened.
 * SessionStarted makes repeated calls harmless, so subclasses that override these methods need to
 * call the base versions.
 */
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

public abstract class OnlineSessionBase : IMatchmakingSession, IRealtimeCallbacks
{
    internal const float StartMatchDelay = 0.5f;

    int clientsInMatch;
    GameBusyToken? busyToken;
    /// <summary>
    /// Stays true while a device reconnects, and is cleared only when the session stops.
    /// </summary>
    bool inRoom;
    bool matchStarted;

    public event Action? OnMatchJoined;
    public event Action? OnWaitingForPlayers;
    public event Action? OnMatchReadyToStart;
    public event Action? OnSessionStopped;
    public event Action? OnMatchStart;

    public bool IsRoomCreater { get; protected set; }

    public bool SessionStarted { get; private set; }

    public bool InGame { get; private set; }

    public bool BothClientsInMatch => clientsInMatch >= 2;

    public bool AllowAutomaticFSMTransition { get; set; } = true;

    public bool WaitingForPlayer => inRoom && client.Room is { PlayerCount: < 2 };

    protected static RealtimeClient client => NetworkingService.Client;

    public virtual void StartSession()
    {
        if (SessionStarted)
            return;
        SessionStarted = true;
        busyToken = GameBusyToken.Create();
        client.AddCallbacks(this);
    }

    public virtual void CancelSession()
    {
        if (!SessionStarted)
            return;
        // While the player is leaving, a lost connection must not count as an interruption of the match.
        InGame = false;
        // If there is no room to leave, OnLeftRoom will not follow, so the session has to stop
        // here. Otherwise OnLeftRoom stops it later.
        if (!client.LeaveRoom())
            SessionStopped();
    }

    public virtual void SessionStopped()
    {
        if (!SessionStarted)
            return;
        // The state is cleared before the event, so listeners see a stopped session and a second
        // call does nothing.
        SessionStarted = InGame = inRoom = false;
        ReleaseBusyToken();
        client.RemoveCallbacks(this);
        OnSessionStopped?.Invoke();
    }

    public virtual void OnEvent(EventData data)
    {
        // Messages are counted, not their senders, so BothClientsInMatch relies on one message
        // from each client.
        if (data.Code == NetworkProtocol.OnClientLoadedIntoMatch)
            clientsInMatch++;
        else if (data.Code == NetworkProtocol.EndGame)
            clientsInMatch = 0;
    }

    public virtual void OnLeftRoom() => SessionStopped();

    void IRealtimeCallbacks.OnJoinedRoom()
    {
        // A device that has reconnected joins its room again.
        if (inRoom)
            return;
        inRoom = true;
        OnFirstJoinedRoom();
    }

    /// <summary>
    /// Runs once per stay in a room, not after a reconnection. An override has to call this
    /// version, which sets up the arena.
    /// </summary>
    public virtual void OnFirstJoinedRoom()
    {
        GameplayService.Instance!.GetSetNetworkedEnviornment(IsRoomCreater, client.Room!);
    }

    void IRealtimeCallbacks.OnRoomPropertiesUpdate(Room room)
    {
        // The creator of the room chooses the arena, sometimes only after the other player has joined.
        if (!IsRoomCreater)
            GameplayService.Instance!.GetSetNetworkedEnviornment(roomOwner: false, room);
    }

    public virtual void OnCreatedRoom() { }

    public virtual void OnCreateRoomFailed(string message) { }

    public virtual void OnJoinRandomRoomFailed(string message) { }

    public virtual void OnJoinRoomFailed(string message) { }

    public virtual void OnPlayerEnteredRoom(RoomPlayer player) { }

    public virtual void OnPlayerLeftRoom(RoomPlayer player) { }

    /// <summary>
    /// C# lets only the declaring class raise an event, so subclasses need these methods.
    /// </summary>
    protected void RaiseMatchJoined() => OnMatchJoined?.Invoke();

    protected void RaiseWaitingForPlayers() => OnWaitingForPlayers?.Invoke();

    protected void RaiseMatchReadyToStart() => OnMatchReadyToStart?.Invoke();

    protected void StartMatch()
    {
        // The flag is never reset, so a session object starts at most one match, however often a
        // subclass calls this.
        if (matchStarted)
            return;
        matchStarted = true;
        ReleaseBusyToken();
        GlobalCoroutine.StartGlobalCoroutine(StartAfterDelay());

        IEnumerator StartAfterDelay()
        {
            yield return Wait.Seconds(StartMatchDelay);
            // The session may have been stopped during the delay.
            if (!SessionStarted)
                yield break;
            OnMatchStart?.Invoke();
            InGame = true;
            if (AllowAutomaticFSMTransition)
                GameFSM.FSM.ChangeState("CardGame");
        }
    }

    void ReleaseBusyToken()
    {
        busyToken?.Release();
        busyToken = null;
    }
}
