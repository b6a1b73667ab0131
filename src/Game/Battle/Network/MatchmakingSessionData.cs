using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <param name="enterRoomParams">The settings for a new room if no room is found.</param>
/// <param name="room">Currently unused.</param>
public readonly record struct MatchmakingSessionData(JoinRandomRoomParams opJoinRandomRoomParams,
    EnterRoomParams enterRoomParams, MatchmakingRoom? room = null);
