namespace Korvu.Realtime;

/// <summary>Constants that the server and the clients share.</summary>
public static class RoomEndpoint
{
    public const string Path = "/rooms";

    /// <summary>The call with which the server checks whether a device still answers.</summary>
    public const string IsThere = nameof(IsThere);

    /// <summary>How long a player stays in the room after his connection is lost.</summary>
    public static readonly TimeSpan ReconnectTimeout = TimeSpan.FromSeconds(30);

    /// <summary>The maximum size of an event in bytes.</summary>
    public const int MaxEventSize = 12 * 1024;
}
