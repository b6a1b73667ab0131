namespace Korvu.Realtime;

/// <summary>How far a client has come: not yet in, among the lobbies, or in a room.</summary>
public enum ServerConnection { NameServer, MasterServer, GameServer }
