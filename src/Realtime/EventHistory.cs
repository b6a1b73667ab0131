namespace Korvu.Realtime;

/// <summary>
/// Stores and numbers a client's events, so that each one arrives exactly once and in order even if connections fail.
/// </summary>
internal sealed class EventHistory
{
    readonly Dictionary<int, List<(byte Code, PackedData Content)>> sentEventsByReceiver = [];
    readonly Dictionary<int, int> receivedCountsBySender = [];
    readonly Dictionary<int, int> confirmedCountsByReceiver = [];

    readonly HashSet<(int Sender, int FirstMissingNumber)> requestedGaps = [];

    public int AddSentEvent(int receiver, byte code, PackedData content)
    {
        if (!sentEventsByReceiver.TryGetValue(receiver, out var events))
            sentEventsByReceiver[receiver] = events = [];
        events.Add((code, content));
        return events.Count - 1;
    }

    public IEnumerable<(int EventNumber, byte Code, PackedData Content)> GetSentEvents(
        int receiver, int firstEventNumber) =>
        sentEventsByReceiver.GetValueOrDefault(receiver)?.Index().Skip(firstEventNumber)
            .Select(entry => (entry.Index, entry.Item.Code, entry.Item.Content)) ?? [];

    public void Confirm(int receiver, int count) => confirmedCountsByReceiver[receiver] = count;

    /// <summary>
    /// Returns each receiver who has not confirmed all events, with the number that the next event to him will have.
    /// </summary>
    public Recipient[] FindReceiversWithUnconfirmedEvents() =>
        [.. sentEventsByReceiver
            .Where(entry => confirmedCountsByReceiver.GetValueOrDefault(entry.Key) < entry.Value.Count)
            .Select(entry =>
            {
                var (receiver, nextEventNumber) = (entry.Key, entry.Value.Count);
                return new Recipient(receiver, nextEventNumber);
            })];

    public int CountReceived(int sender) => receivedCountsBySender.GetValueOrDefault(sender);

    /// <summary>Returns false if the event is a repetition or earlier events are missing.</summary>
    public bool TryReceive(int sender, int eventNumber)
    {
        if (eventNumber != CountReceived(sender))
            return false;
        receivedCountsBySender[sender] = eventNumber + 1;
        return true;
    }

    /// <summary>Forgets all events from and to a player, so that new events are numbered from 0 again.</summary>
    public void Reset(int player)
    {
        sentEventsByReceiver.Remove(player);
        receivedCountsBySender.Remove(player);
        confirmedCountsByReceiver.Remove(player);
        requestedGaps.RemoveWhere(gap => gap.Sender == player);
    }

    /// <summary>Marks the missing events as requested, so a second call returns false.</summary>
    public bool ShouldRequestMissingEvents(int sender, int eventNumber) =>
        eventNumber > CountReceived(sender) && requestedGaps.Add((sender, CountReceived(sender)));

    public void AllowEventRequestsAgain() => requestedGaps.Clear();
}
