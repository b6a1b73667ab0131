/*
 * Runs a friend challenge in one room for both sides; IsRoomCreater, set by the two factory
 * methods, separates their paths. The challenger waits until the room is joined and InviteSent has
 * reported success, in either order, then for the friend to enter, and then for the answer as an
 * event. The challenged player joins by roomID and answers with SendAcceptedMessage or
 * SendDeclinedMessage. After an acceptance each side runs StartMatchAfterDelay with its own delay.
 */
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>A challenge between two friends, from the invitation to the start of their match.</summary>
public sealed class PrivateMatchmakingSession : OnlineSessionBase
{
    /// <summary>
    /// In seconds. The challenger's wait begins when the acceptance arrives and is the longer one,
    /// so the friend normally starts first.
    /// </summary>
    const float challengeeAcceptDelay = 0.5f, challengerAcceptDelay = 1;

    MatchmakingRoom roomData = new();
    /// <summary>
    /// Null for the challenged player, who joins an existing room. StartSession reads it only if
    /// IsRoomCreater is set.
    /// </summary>
    EnterRoomParams? roomParams;
    /// <summary>
    /// Remembers the server's confirmation in case it comes before the room is joined;
    /// OnFirstJoinedRoom then begins the wait.
    /// </summary>
    bool inviteSent;
    float acceptDelay;
    MatchmakingStatus status;

    enum MatchmakingStatus
    {
        Uninitialised = 0, CreatingRoom = 1, JoiningRoom = 2, WaitingForPlayerToJoin = 3, WaitingForInviteResponse = 4,
        WaitingForPlayerInput = 5, InGame = 6,
    }

    public Action? OnInviteAccepted;
    public Action? OnInviteDeclined;

    /// <summary>Raised if the friend cannot be challenged now. The text says why.</summary>
    public Action<LocID>? OnInviteImpossible;

    /// <summary>Raised on the challenger's device when the friend can see the challenge.</summary>
    public Action? OnInviteReceived;

    public Action? OnOtherUserCancelled;

    /// <summary>
    /// Unlike <see cref="OnlineSessionBase.OnMatchJoined"/>, only raised on the challenged player's device.
    /// </summary>
    public Action? MatchJoinedSuccessfull;

    public string invitee { get; private set; } = "";

    public static PrivateMatchmakingSession CreateNewPrivateMatch(MatchmakingRoom _room, EnterRoomParams _roomParams,
        string _invitee) => new()
        {
            roomData = _room, roomParams = _roomParams, invitee = _invitee, IsRoomCreater = true,
            acceptDelay = challengerAcceptDelay,
        };

    public static PrivateMatchmakingSession JoinPrivateMatch(MatchmakingRoom _room) =>
        new() { roomData = _room, acceptDelay = challengeeAcceptDelay };

    public string GetChallengerName() => roomData.creatorDisplayName;

    public string GetChallengerID() => roomData.creatorID;

    public string GetChallengeeName() => invitee;

    public override void StartSession()
    {
        if (SessionStarted)
            return;
        base.StartSession();
        status = IsRoomCreater ? MatchmakingStatus.CreatingRoom : MatchmakingStatus.JoiningRoom;
        var isRequestSent = IsRoomCreater ? client.CreateRoom(roomParams! with { Name = roomData.roomID })
            : client.JoinRoom(roomData.roomID);
        // Without a sent request there is no room to wait for, so the session ends here.
        if (!isRequestSent)
            CancelSession();
    }

    /// <summary>Must be called when the server has accepted or rejected the challenge.</summary>
    public void InviteSent(bool successful, LocID? refusalTextId)
    {
        // The reason is raised before the session is cancelled, and it does not depend on the
        // value of successful.
        if (refusalTextId is not null)
            OnInviteImpossible?.Invoke(refusalTextId);
        if (!successful)
        {
            CancelSession();
            return;
        }
        inviteSent = true;
        // If the room is not joined yet, OnFirstJoinedRoom calls WaitForFriend later because
        // inviteSent is now set.
        if (client.Room is not null)
            WaitForFriend();
    }

    public void SendAcceptedMessage()
    {
        client.SendEvent(NetworkProtocol.OnChallengeAccepted);
        GlobalCoroutine.StartGlobalCoroutine(StartMatchAfterDelay());
    }

    public void SendDeclinedMessage()
    {
        // The answer is sent before CancelSession, while the session still exists.
        client.SendEvent(NetworkProtocol.OnChallengeDeclined);
        CancelSession();
    }

    public override void OnFirstJoinedRoom()
    {
        base.OnFirstJoinedRoom();
        // Raised on both devices on entering the room, before the challenge is answered and long
        // before StartMatch.
        RaiseMatchJoined();
        if (IsRoomCreater)
        {
            if (inviteSent)
                WaitForFriend();
            return;
        }
        if (client.Room is not { PlayerCount: >= 2 })
            HandleOtherUserCancelled();
        status = MatchmakingStatus.WaitingForPlayerInput;
        MatchJoinedSuccessfull?.Invoke();
    }

    public override void OnCreateRoomFailed(string message) => CancelSession();

    public override void OnJoinRoomFailed(string message) => CancelSession();

    public override void OnPlayerEnteredRoom(RoomPlayer player) => WaitForResponseIfFriendJoined();

    public override void OnPlayerLeftRoom(RoomPlayer player)
    {
        // Before the match, a departure means a cancelled challenge only to the challenged player.
        // The challenger does nothing here and learns of a refusal from the OnChallengeDeclined
        // event.
        if (!IsRoomCreater && !InGame)
            HandleOtherUserCancelled();
    }

    public override void OnEvent(EventData data)
    {
        base.OnEvent(data);
        // Only the challenger reaches this state, through WaitForResponseIfFriendJoined, so
        // answers have no effect on the other side.
        if (status != MatchmakingStatus.WaitingForInviteResponse)
            return;
        if (data.Code == NetworkProtocol.OnChallengeDeclined)
        {
            OnInviteDeclined?.Invoke();
            CancelSession();
        }
        else if (data.Code == NetworkProtocol.OnChallengeAccepted)
        {
            OnInviteAccepted?.Invoke();
            GlobalCoroutine.StartGlobalCoroutine(StartMatchAfterDelay());
        }
    }

    void WaitForFriend()
    {
        status = MatchmakingStatus.WaitingForPlayerToJoin;
        RaiseWaitingForPlayers();
        // The friend may have joined before the server has confirmed the challenge.
        WaitForResponseIfFriendJoined();
    }

    /// <summary>
    /// Runs when the wait begins and again when a player enters. The status moves on before
    /// OnInviteReceived is raised, so a later entry does not raise it again.
    /// </summary>
    void WaitForResponseIfFriendJoined()
    {
        if (!IsRoomCreater || status != MatchmakingStatus.WaitingForPlayerToJoin
            || client.Room is not { PlayerCount: > 1 })
            return;
        status = MatchmakingStatus.WaitingForInviteResponse;
        OnInviteReceived?.Invoke();
    }

    void HandleOtherUserCancelled()
    {
        OnOtherUserCancelled?.Invoke();
        CancelSession();
    }

    IEnumerator StartMatchAfterDelay()
    {
        yield return Wait.Seconds(acceptDelay);
        // The session can end during the wait, and then no match may start.
        if (!SessionStarted)
            yield break;
        RaiseMatchReadyToStart();
        StartMatch();
    }
}
