namespace Korvu.Realtime;

/// <summary>
/// Where a client is: not connected (NameServer), connected outside a room (MasterServer), or in a room (GameServer).
/// </summary>
public enum ServerConnection { NameServer, MasterServer, GameServer }
