using Korvu.Records.Backend;

namespace Korvu.Server.Matches;

/// <summary>A player's place in a room, and who sits opposite if anybody does.</summary>
public sealed record RoomSeat(string RoomId, GameModeType Mode, string? OpponentId);
