namespace Korvu.Realtime;

/// <summary>
/// The kind of server to which a client is connected: none yet, one with lobbies, or one with a room.
/// </summary>
public enum ServerConnection { NameServer, MasterServer, GameServer }
