namespace Korvu.Realtime;

public static class Lobbies
{
    public const string Unranked = "Unranked Lobby";
    public const string Ranked = "Ranked Lobby";
    public const string Private = "Private Lobby";
}
