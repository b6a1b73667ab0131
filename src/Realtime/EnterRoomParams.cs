namespace Korvu.Realtime;

/// <summary>A request to create a room. If the name is empty, the room gets a random name.</summary>
public sealed record EnterRoomParams(string Lobby, RoomOptions Options, string Name = "");
