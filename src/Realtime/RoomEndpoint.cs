namespace Korvu.Realtime;

/// <summary>What server and clients agree on before they talk.</summary>
public static class RoomEndpoint
{
    public const string Path = "/rooms";

    /// <summary>How long a seat waits for a player whose connection broke, or for the server to be back.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);
}
