using Korvu.Records.Backend;

namespace Korvu.Server.Matches;

/// <summary>A player's place in a room with an opponent.</summary>
public sealed record RoomSeat(string RoomId, GameModeType Mode, string OpponentId);
