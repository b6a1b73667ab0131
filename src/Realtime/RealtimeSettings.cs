namespace Korvu.Realtime;

public sealed class RealtimeSettings
{
    public required Func<string> GetServerAddress { get; init; }

    /// <summary>Only players with the same version can meet.</summary>
    public string AppVersion { get; set; } = "";

    /// <summary>
    /// If the server does not answer for this time, the connection counts as lost. The player then still has a few
    /// seconds to return before the server removes him from the room.
    /// </summary>
    public TimeSpan AnswerTimeout { get; set; } = RoomEndpoint.ReconnectTimeout * 5 / 6;

    public Func<string?> GetTicket { get; init; } = () => null;
}
