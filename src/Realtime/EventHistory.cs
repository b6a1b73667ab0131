namespace Korvu.Realtime;

/// <summary>
/// Numbers the events between the players of a room, separately for each sender and receiver. This way, each event is
/// received once and in the right order, even if connections or servers fail.
/// </summary>
internal sealed class EventHistory
{
    readonly Dictionary<int, List<(byte Code, Packed Content)>> sent = [];
    readonly Dictionary<int, int> received = [];
    readonly Dictionary<int, int> confirmed = [];
    readonly HashSet<(int Sender, int Place)> reportedGaps = [];

    /// <summary>Stores an event that is sent to a player and returns its number.</summary>
    public int AddSent(int receiver, byte code, Packed content)
    {
        if (!sent.TryGetValue(receiver, out var events))
            sent[receiver] = events = [];
        events.Add((code, content));
        return events.Count - 1;
    }

    /// <summary>All events that were sent to a player, from this number on.</summary>
    public IEnumerable<(int Place, byte Code, Packed Content)> GetSentEvents(int receiver, int place) =>
        sent.GetValueOrDefault(receiver)?.Index().Skip(place)
            .Select(entry => (entry.Index, entry.Item.Code, entry.Item.Content)) ?? [];

    /// <summary>Stores how many events a player has confirmed.</summary>
    public void Confirm(int receiver, int count) => confirmed[receiver] = count;

    /// <summary>
    /// The players who have not confirmed all of their events, with the number of events sent to them.
    /// </summary>
    public Recipient[] FindUnconfirmedRecipients() =>
        [.. sent.Where(entry => confirmed.GetValueOrDefault(entry.Key) < entry.Value.Count)
            .Select(entry => new Recipient(entry.Key, entry.Value.Count))];

    public int CountReceived(int sender) => received.GetValueOrDefault(sender);

    /// <summary>
    /// Returns true if this is the next event from its sender. Otherwise the event is a repetition, or earlier events
    /// are missing.
    /// </summary>
    public bool TryReceive(int sender, int place)
    {
        if (place != CountReceived(sender))
            return false;
        received[sender] = place + 1;
        return true;
    }

    /// <summary>Starts counting the events from and to a player from the beginning.</summary>
    public void Reset(int member)
    {
        sent.Remove(member);
        received.Remove(member);
        confirmed.Remove(member);
        reportedGaps.RemoveWhere(gap => gap.Sender == member);
    }

    /// <summary>
    /// Returns true if events before this one are missing. Returns true only once for each gap, until
    /// <see cref="ClearReportedGaps"/> is called.
    /// </summary>
    public bool TryReportGap(int sender, int place) =>
        place > CountReceived(sender) && reportedGaps.Add((sender, CountReceived(sender)));

    /// <summary>
    /// Lets <see cref="TryReportGap"/> report the same gaps again, because the request for the missing events may have
    /// been lost.
    /// </summary>
    public void ClearReportedGaps() => reportedGaps.Clear();
}
