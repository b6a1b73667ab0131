namespace Korvu.Realtime;

/// <summary>
/// Numbers the events between the players of a room, separately for each sender and receiver, so that each event is
/// received once and in the right order. This also works if connections or servers fail.
/// </summary>
internal sealed class EventHistory
{
    // The keys are actor numbers, which identify the players in the room.
    readonly Dictionary<int, List<(byte Code, Packed Content)>> sentEvents = [];
    readonly Dictionary<int, int> receivedCounts = [];
    readonly Dictionary<int, int> confirmedCounts = [];

    readonly HashSet<(int Sender, int EventNumber)> knownGaps = [];

    /// <summary>Stores an event that is sent to a player and returns its number.</summary>
    public int AddSent(int receiver, byte code, Packed content)
    {
        if (!sentEvents.TryGetValue(receiver, out var events))
            sentEvents[receiver] = events = [];
        events.Add((code, content));
        return events.Count - 1;
    }

    /// <summary>Returns the events that were sent to a player, starting with this number.</summary>
    public IEnumerable<(int EventNumber, byte Code, Packed Content)> GetSentEvents(int receiver, int eventNumber) =>
        sentEvents.GetValueOrDefault(receiver)?.Index().Skip(eventNumber)
            .Select(entry => (entry.Index, entry.Item.Code, entry.Item.Content)) ?? [];

    /// <summary>Stores how many events a player has confirmed.</summary>
    public void Confirm(int receiver, int count) => confirmedCounts[receiver] = count;

    /// <summary>
    /// Returns the players who have not confirmed all of their events, and how many events were sent to each of them.
    /// </summary>
    public Recipient[] FindUnconfirmedRecipients() =>
        [.. sentEvents.Where(entry => confirmedCounts.GetValueOrDefault(entry.Key) < entry.Value.Count)
            .Select(entry => new Recipient(entry.Key, entry.Value.Count))];

    public int CountReceived(int sender) => receivedCounts.GetValueOrDefault(sender);

    /// <summary>
    /// Returns true if this is the next event from its sender. Otherwise the event is a repetition, or earlier events
    /// are missing.
    /// </summary>
    public bool TryReceive(int sender, int eventNumber)
    {
        if (eventNumber != CountReceived(sender))
            return false;
        receivedCounts[sender] = eventNumber + 1;
        return true;
    }

    /// <summary>Forgets all events from and to a player. The next ones are numbered from 0 again.</summary>
    public void Reset(int player)
    {
        sentEvents.Remove(player);
        receivedCounts.Remove(player);
        confirmedCounts.Remove(player);
        knownGaps.RemoveWhere(gap => gap.Sender == player);
    }

    /// <summary>
    /// Remembers that events before this one are missing. Returns false if none are missing or if the gap is already
    /// known.
    /// </summary>
    public bool TryAddGap(int sender, int eventNumber) =>
        eventNumber > CountReceived(sender) && knownGaps.Add((sender, CountReceived(sender)));

    /// <summary>Forgets all gaps, so that events that are still missing are requested again.</summary>
    public void ClearGaps() => knownGaps.Clear();
}
