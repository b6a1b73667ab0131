namespace Korvu.Realtime;

/// <summary>A client that is joining or leaving a room also counts as InRoom.</summary>
public enum ServerConnection { NotConnected, OutsideRoom, InRoom }
