namespace Korvu.Realtime;

/// <summary>On the master server a client may look for rooms; in a room it has joined, it plays.</summary>
public enum ClientState { Disconnected, Connecting, ConnectedToMaster, Joining, Joined, Leaving, Disconnecting }
