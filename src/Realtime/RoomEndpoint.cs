namespace Korvu.Realtime;

/// <summary>Constants that the server and the game share.</summary>
public static class RoomEndpoint
{
    public const string Path = "/rooms";

    public const string ServerPingMethod = "IsThere";

    /// <summary>How long the server keeps the seat of a player whose device is silent or disconnected.</summary>
    public static readonly TimeSpan ReconnectTimeout = TimeSpan.FromSeconds(30);

    public const int MaxEventBytes = 12 * 1024;
}
