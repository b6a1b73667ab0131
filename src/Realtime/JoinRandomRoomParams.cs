namespace Korvu.Realtime;

/// <param name="Filter">
/// Limits the opponent's level (C1) and rank (C0), as in "C1 BETWEEN 3 AND 5 AND C0 BETWEEN 0 AND 9".
/// </param>
public sealed record JoinRandomRoomParams(string Lobby, string Filter = "");
