using Korvu.Realtime;

namespace Korvu.Server.Matches;

/// <summary>An event that one member of a room has sent to another.</summary>
/// <param name="Place">Its number among all events from this sender to this receiver.</param>
/// <param name="Due">The latest time for the next step of the match, in Unix milliseconds.</param>
public sealed record RecordedEvent(int Sender, int Receiver, int Place, byte Code, byte[] Content, long Due)
{
    public object? Open() => new Packed(Content).Open();
}
