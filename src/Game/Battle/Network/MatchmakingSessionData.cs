using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>What a search for a room asks for, and the room that it opens when there is none.</summary>
public readonly record struct MatchmakingSessionData(JoinRandomRoomParams opJoinRandomRoomParams, EnterRoomParams enterRoomParams, MatchmakingRoom? room = null);
