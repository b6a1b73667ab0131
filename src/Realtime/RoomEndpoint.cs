namespace Korvu.Realtime;

/// <summary>Constants that the server and the clients share.</summary>
public static class RoomEndpoint
{
    public const string Path = "/rooms";

    /// <summary>The call with which the server checks whether a device still answers.</summary>
    public const string IsThere = nameof(IsThere);

    /// <summary>
    /// How long a player whose connection is lost stays in the room. Clients also wait this long for a server that
    /// restarts.
    /// </summary>
    public static readonly TimeSpan ReconnectTimeout = TimeSpan.FromSeconds(30);

    /// <summary>
    /// The maximum size of an event in bytes. The events of a match are much smaller. Messages from the server may be
    /// slightly longer.
    /// </summary>
    public const int MaxEventSize = 12 * 1024;
}
