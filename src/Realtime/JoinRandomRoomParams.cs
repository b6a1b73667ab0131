namespace Korvu.Realtime;

/// <summary>
/// A search for any room in a lobby. The filter limits the opponent's level (C1) and rank (C0), for example
/// "C1 BETWEEN 3 AND 5 AND C0 BETWEEN 0 AND 9". Both parts are optional.
/// </summary>
public sealed record JoinRandomRoomParams(string Lobby, string Filter = "");
