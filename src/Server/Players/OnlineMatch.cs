using Korvu.Records.Backend;

namespace Korvu.Server.Players;

/// <summary>A match against another player. Game counts the matches that the two have played in one room.</summary>
public sealed record OnlineMatch(string RoomId, int Game, GameModeType Mode, string OpponentId)
{
    public bool IsOver { get; set; }
}
