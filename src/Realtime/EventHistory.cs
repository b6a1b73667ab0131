namespace Korvu.Realtime;

/// <summary>
/// Numbers the events between the players of a room, separately for each sender and receiver. This way, each event is
/// received once and in the right order, even if connections or servers fail.
/// </summary>
internal sealed class EventHistory
{
    readonly Dictionary<int, List<(byte Code, Packed Content)>> told = [];
    readonly Dictionary<int, int> heard = [];
    readonly Dictionary<int, int> confirmed = [];
    readonly HashSet<(int Sender, int Place)> missed = [];

    /// <summary>Stores an event that is sent to a player and returns its number.</summary>
    public int Tell(int receiver, byte code, Packed content)
    {
        if (!told.TryGetValue(receiver, out var events))
            told[receiver] = events = [];
        events.Add((code, content));
        return events.Count - 1;
    }

    /// <summary>All events that were sent to a player, from this number on.</summary>
    public IEnumerable<(int Place, byte Code, Packed Content)> ToldSince(int receiver, int place) =>
        told.GetValueOrDefault(receiver)?.Index().Skip(place)
            .Select(entry => (entry.Index, entry.Item.Code, entry.Item.Content)) ?? [];

    /// <summary>Stores how many events a player has confirmed.</summary>
    public void Confirm(int receiver, int count) => confirmed[receiver] = count;

    /// <summary>
    /// The players who have not confirmed all of their events, with the number of events sent to them.
    /// </summary>
    public Recipient[] FindUnconfirmed() =>
        [.. told.Where(entry => confirmed.GetValueOrDefault(entry.Key) < entry.Value.Count)
            .Select(entry => new Recipient(entry.Key, entry.Value.Count))];

    public int CountHeard(int sender) => heard.GetValueOrDefault(sender);

    /// <summary>
    /// Whether an event is the next one of its sender. Others are repetitions, or earlier events are missing.
    /// </summary>
    public bool Hear(int sender, int place)
    {
        if (place != CountHeard(sender))
            return false;
        heard[sender] = place + 1;
        return true;
    }

    /// <summary>Starts counting the events from and to a player from the beginning.</summary>
    public void Forget(int member)
    {
        told.Remove(member);
        heard.Remove(member);
        confirmed.Remove(member);
        missed.RemoveWhere(gap => gap.Sender == member);
    }

    /// <summary>
    /// Whether events before this one are missing. Returns true only once for each gap, until <see cref="AskAgain"/> is
    /// called.
    /// </summary>
    public bool HasMissed(int sender, int place) =>
        place > CountHeard(sender) && missed.Add((sender, CountHeard(sender)));

    /// <summary>
    /// Allows to report the same gaps again, because the request for the missing events may have been lost as well.
    /// </summary>
    public void AskAgain() => missed.Clear();
}
