using Korvu.Realtime;

namespace Korvu.Server.Matches;

/// <summary>What one member of a room has told another, and its place among all that he has told him.</summary>
/// <param name="Due">When something has to follow, in Unix milliseconds.</param>
public sealed record ToldEvent(int Sender, int Receiver, int Place, byte Code, byte[] Content, long Due = 0)
{
    public object? Open() => new Packed(Content).Open();
}
