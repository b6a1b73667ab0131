using Korvu.Records.Backend;

namespace Korvu.Server.Players;

/// <summary>A match against another player. Game counts the matches of one room.</summary>
public sealed record OnlineMatch(string RoomId, int Game, GameModeType Mode, string OpponentId)
{
    public bool IsOver { get; set; }
}
