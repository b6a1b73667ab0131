namespace Korvu.Realtime;

/// <summary>A room to create. If the name is empty, the room gets a random name that cannot be guessed.</summary>
public sealed record EnterRoomParams(string Lobby, RoomOptions Options, string Name = "");
