namespace Korvu.Realtime;

/// <summary>What server and clients agree on before they talk.</summary>
public static class RoomEndpoint
{
    public const string Path = "/rooms";

    /// <summary>What the server asks a device to know whether it is still there.</summary>
    public const string IsThere = nameof(IsThere);

    /// <summary>How long a seat waits for a player whose connection broke, or for the server to be back.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>Bytes that one event may hold, many times what one of a match does. A message of the server's may be a little longer.</summary>
    public const int LargestEvent = 12 * 1024;
}
