using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>The criteria of a search, and the settings for a new room if no room is found.</summary>
public readonly record struct MatchmakingSessionData(JoinRandomRoomParams opJoinRandomRoomParams,
    EnterRoomParams enterRoomParams, MatchmakingRoom? room = null);
