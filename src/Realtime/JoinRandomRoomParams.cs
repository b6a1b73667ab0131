namespace Korvu.Realtime;

/// <summary>
/// A search for any room in a lobby. The filter is empty, "C1 BETWEEN 3 AND 5", "C0 BETWEEN 0 AND 9", or both in this
/// order, joined by " AND ".
/// </summary>
public sealed record JoinRandomRoomParams(string Lobby, string Filter = "");
