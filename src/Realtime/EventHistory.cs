namespace Korvu.Realtime;

/// <summary>
/// Counts what the members of a room tell each other. Every event bears its place among all that its sender has told that
/// receiver, so each is heard once and in order, whatever lines and servers did on the way.
/// </summary>
internal sealed class EventHistory
{
    readonly Dictionary<int, List<(byte Code, Packed Content)>> told = [];
    readonly Dictionary<int, int> heard = [];
    readonly Dictionary<int, int> confirmed = [];
    readonly HashSet<(int Sender, int Place)> missed = [];

    /// <summary>Notes what a member is told, and answers with its place.</summary>
    public int Tell(int receiver, byte code, Packed content)
    {
        if (!told.TryGetValue(receiver, out var events))
            told[receiver] = events = [];
        events.Add((code, content));
        return events.Count - 1;
    }

    /// <summary>What a member has been told, from that place on.</summary>
    public IEnumerable<(int Place, byte Code, Packed Content)> ToldSince(int receiver, int place) =>
        told.GetValueOrDefault(receiver)?.Index().Skip(place).Select(entry => (entry.Index, entry.Item.Code, entry.Item.Content)) ?? [];

    /// <summary>A member says how many events he has heard.</summary>
    public void Confirm(int receiver, int count) => confirmed[receiver] = count;

    /// <summary>Those who have not confirmed all that they were told, and how much that is.</summary>
    public Recipient[] FindUnconfirmed() =>
        [.. told.Where(entry => confirmed.GetValueOrDefault(entry.Key) < entry.Value.Count).Select(entry => new Recipient(entry.Key, entry.Value.Count))];

    public int CountHeard(int sender) => heard.GetValueOrDefault(sender);

    /// <summary>Whether an event is the sender's next one. Others have been heard before, or come too early.</summary>
    public bool Hear(int sender, int place)
    {
        if (place != CountHeard(sender))
            return false;
        heard[sender] = place + 1;
        return true;
    }

    /// <summary>Counts a member's events and those for him from the start again.</summary>
    public void Forget(int member)
    {
        told.Remove(member);
        heard.Remove(member);
        confirmed.Remove(member);
        missed.RemoveWhere(gap => gap.Sender == member);
    }

    /// <summary>Whether an event shows that others before it are missing. True once for each that is, until somebody wants to ask again.</summary>
    public bool HasMissed(int sender, int place) => place > CountHeard(sender) && missed.Add((sender, CountHeard(sender)));

    /// <summary>What has been asked for may have been lost as well.</summary>
    public void AskAgain() => missed.Clear();
}
