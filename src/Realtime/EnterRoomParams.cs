namespace Korvu.Realtime;

/// <summary>A room to create. Without a name it gets one that nobody can guess.</summary>
public sealed record EnterRoomParams(string Lobby, RoomOptions Options, string Name = "");
