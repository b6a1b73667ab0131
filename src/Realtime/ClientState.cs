namespace Korvu.Realtime;

/// <summary>The state of a client. <c>ConnectedToMaster</c> means that it is connected, but not in a room.</summary>
public enum ClientState { Disconnected, Connecting, ConnectedToMaster, Joining, Joined, Leaving, Disconnecting }
