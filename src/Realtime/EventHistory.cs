namespace Korvu.Realtime;

/// <summary>
/// Remembers what a member of a room has said and how much of the others he has heard. After a moment without a server the
/// members tell each other where they stand, and nobody hears anything new before what he has missed.
/// </summary>
internal sealed class EventHistory
{
    readonly Dictionary<int, List<(byte Code, object? Content)>> told = [];
    readonly Dictionary<int, int> heard = [];

    /// <summary>The place of the next event of each member; none while he still has to say where he goes on.</summary>
    readonly Dictionary<int, int?> next = [];

    public void Tell(int receiver, byte code, object? content)
    {
        if (!told.TryGetValue(receiver, out var events))
            told[receiver] = events = [];
        events.Add((code, content));
    }

    /// <summary>What a member has been told, from that place on.</summary>
    public IEnumerable<(byte Code, object? Content)> ToldSince(int receiver, int place) => told.GetValueOrDefault(receiver)?.Skip(place) ?? [];

    public int CountHeard(int sender) => heard.GetValueOrDefault(sender);

    /// <summary>Hears nothing of the member until he says where he goes on.</summary>
    public void AwaitReturn(int sender) => next[sender] = null;

    public void GoOn(int sender, int place) => next[sender] = place;

    /// <summary>Counts an event that arrives. False when it has been heard before, or comes too early.</summary>
    public bool Hear(int sender)
    {
        var place = next.TryGetValue(sender, out var known) ? known : 0;
        if (place is not { } here)
            return false;
        next[sender] = here + 1;
        if (here < CountHeard(sender))
            return false;
        heard[sender] = here + 1;
        return true;
    }
}
