namespace Korvu.Realtime;

public sealed class RealtimeSettings
{
    /// <summary>Returns the address of the server. Called for each new connection.</summary>
    public required Func<string> Address { get; init; }

    /// <summary>Only players with the same version can meet.</summary>
    public string AppVersion { get; set; } = "";

    /// <summary>If the server does not answer for this time, the connection counts as lost.</summary>
    public TimeSpan AnswerTimeout { get; set; } = RoomEndpoint.ReconnectTimeout * 5 / 6;

    /// <summary>
    /// Returns the ticket that identifies the player when he enters a room, or null if nobody is signed in.
    /// </summary>
    public Func<string?> Ticket { get; init; } = () => null;
}
