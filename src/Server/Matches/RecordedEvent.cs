using Korvu.Realtime;

namespace Korvu.Server.Matches;

/// <summary>
/// An event that a member of a room received from another member or from the server, stored to replay their match.
/// </summary>
/// <param name="Sender">The sender's actor number, or 0 if the event holds the server's random numbers.</param>
/// <param name="EventNumber">The number of the event among all events from this sender to this receiver.</param>
/// <param name="Content">
/// A packed request to the referee, the hash of a message from the referee, or the server's packed random numbers.
/// Empty for other events.
/// </param>
/// <param name="NextActionDeadline">The deadline for the next action after this event, in Unix milliseconds.</param>
public sealed record RecordedEvent(
    int Sender, int Receiver, int EventNumber, byte Code, byte[] Content, long NextActionDeadline)
{
    public object? UnpackContent() => new PackedData(Content).UnpackValue();
}
