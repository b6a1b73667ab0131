namespace Korvu.Realtime;

/// <summary>The lists in which players find open rooms.</summary>
public static class Lobbies
{
    public const string Unranked = "Unranked Lobby";
    public const string Ranked = "Ranked Lobby";
    public const string Private = "Private Lobby";
}
