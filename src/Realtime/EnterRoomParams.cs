namespace Korvu.Realtime;

/// <summary>A request to create a room. Without a name, the room gets a random one that cannot be guessed.</summary>
public sealed record EnterRoomParams(string Lobby, RoomOptions Options, string Name = "");
