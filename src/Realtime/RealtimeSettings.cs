namespace Korvu.Realtime;

public sealed class RealtimeSettings
{
    /// <summary>Where the game server is, asked anew for each connection.</summary>
    public required Func<string> Address { get; init; }

    /// <summary>Players meet only those with the same version.</summary>
    public string AppVersion { get; set; } = "";

    /// <summary>How long the server may be silent before the connection counts as lost.</summary>
    public TimeSpan Patience { get; set; } = RoomEndpoint.Patience * 5 / 6;

    /// <summary>Proves who is signed in when he enters a room. A connection needs nobody signed in.</summary>
    public Func<string?> Ticket { get; init; } = () => null;
}
