using Korvu.Realtime;

namespace Korvu.Server.Matches;

/// <param name="Sender">The sender's actor number, or 0 if the event holds the server's random numbers.</param>
/// <param name="Content">
/// A packed request to the referee, the hash of a message from the referee, or the server's packed random numbers.
/// Empty for other events.
/// </param>
/// <param name="NextActionDeadline">The deadline of the player who must act next, in Unix milliseconds.</param>
public sealed record RecordedEvent(
    int Sender, int Receiver, int EventNumber, byte Code, byte[] Content, long NextActionDeadline = 0)
{
    /// <summary>Only for events with packed content: requests and random numbers.</summary>
    public object? UnpackContent() => new PackedData(Content).UnpackValue();
}
