/*
 * Finds a random opponent: StartSession asks for a room to join, and if there is none,
 * OnJoinRandomRoomFailed creates one. A player who joins an occupied room starts at once from
 * OnFirstJoinedRoom, while the one who waits starts from OnPlayerEnteredRoom. Both paths end in
 * StartWithOpponent, and status records the step reached.
 */
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Joins the room of a waiting player, or creates a room and waits for an opponent.</summary>
public sealed class PhotonMatchmakingSession : OnlineSessionBase
{
    MatchmakingSessionData data;
    MatchmakingStatus status;

    enum MatchmakingStatus { Uninitialised = 0, TryingToJoin = 1, CreatingRoom = 2, WaitingForPlayers = 3, inRoom = 4 }

    public static PhotonMatchmakingSession StartNewMatchmakingSession(MatchmakingSessionData _data) =>
        new() { data = _data };

    public override void StartSession()
    {
        if (SessionStarted)
            return;
        base.StartSession();
        status = MatchmakingStatus.TryingToJoin;
        client.JoinRandomRoom(data.opJoinRandomRoomParams);
    }

    public override void OnJoinRandomRoomFailed(string message)
    {
        // A room is only created while a join is pending. A repeated callback finds CreatingRoom
        // or a later state and is logged instead of creating a second room.
        if (status != MatchmakingStatus.TryingToJoin)
        {
            Log.Error("Cannot join random room, called when we're not in a trying to join state. " + message);
            return;
        }
        status = MatchmakingStatus.CreatingRoom;
        client.CreateRoom(data.enterRoomParams);
    }

    public override void OnCreatedRoom() => IsRoomCreater = true;

    public override void OnFirstJoinedRoom()
    {
        base.OnFirstJoinedRoom();
        if (client.Room!.PlayerCount > 1)
        {
            StartWithOpponent();
            return;
        }
        status = MatchmakingStatus.WaitingForPlayers;
        RaiseWaitingForPlayers();
    }

    public override void OnPlayerEnteredRoom(RoomPlayer player)
    {
        if (client.Room is not { PlayerCount: > 1 })
            return;
        // The master client alone closes and hides the room, so that random matching brings no
        // third player into it.
        if (client.IsMasterClient)
            client.ChangeRoom(new() { IsOpen = false, IsVisible = false });
        StartWithOpponent();
    }

    void StartWithOpponent()
    {
        status = MatchmakingStatus.inRoom;
        RaiseMatchReadyToStart();
        StartMatch();
        RaiseMatchJoined();
    }
}
