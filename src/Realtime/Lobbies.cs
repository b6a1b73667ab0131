namespace Korvu.Realtime;

/// <summary>Where rooms wait for players.</summary>
public static class Lobbies
{
    public const string Unranked = "Unranked Lobby";
    public const string Ranked = "Ranked Lobby";
    public const string Private = "Private Lobby";
}
