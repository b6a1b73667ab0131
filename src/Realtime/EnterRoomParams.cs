namespace Korvu.Realtime;

/// <summary>A room to create. Without a name, it gets a random one that cannot be guessed.</summary>
public sealed record EnterRoomParams(string Lobby, RoomOptions Options, string Name = "");
