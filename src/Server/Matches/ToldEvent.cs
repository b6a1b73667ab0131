using Korvu.Realtime;

namespace Korvu.Server.Matches;

/// <summary>Something that one member of a room has told another.</summary>
/// <param name="Place">Its number among all that the sender has told the receiver.</param>
/// <param name="Due">When something has to follow, in Unix milliseconds.</param>
public sealed record ToldEvent(int Sender, int Receiver, int Place, byte Code, byte[] Content, long Due)
{
    public object? Open() => new Packed(Content).Open();
}
