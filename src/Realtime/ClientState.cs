namespace Korvu.Realtime;

/// <summary>The state of a connection. A client that is connected to the master server can search for rooms.</summary>
public enum ClientState { Disconnected, Connecting, ConnectedToMaster, Joining, Joined, Leaving, Disconnecting }
