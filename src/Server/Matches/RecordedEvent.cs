using Korvu.Realtime;

namespace Korvu.Server.Matches;

/// <summary>An event that one member of a room has sent to another. It is stored to replay the match.</summary>
/// <param name="EventNumber">The number of the event among all events from this sender to this receiver.</param>
/// <param name="NextStepDue">When the next step of the match should follow at the latest, in Unix milliseconds.</param>
public sealed record RecordedEvent(
    int Sender, int Receiver, int EventNumber, byte Code, byte[] Content, long NextStepDue)
{
    public object? ReadContent() => new Packed(Content).Unpack();
}
