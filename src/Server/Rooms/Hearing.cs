using System.Collections.Concurrent;
using Korvu.Realtime;
using Microsoft.Extensions.Caching.Memory;

namespace Korvu.Server.Rooms;

/// <summary>
/// Knows whom the words of a player really reach. A device hears what comes in its place among all that the same player has told
/// it, and nothing else, whatever else is sent to it.
/// </summary>
public sealed class Hearing : IDisposable
{
    // Whoever says nothing for so long has lost his seat.
    static readonly MemoryCacheEntryOptions Memory = new() { SlidingExpiration = TimeSpan.FromHours(1) };

    readonly MemoryCache speakers = new(new MemoryCacheOptions());

    /// <summary>A player takes a new seat, from which nothing has been said yet.</summary>
    public void Begin(string room, int speaker) => speakers.Set((room, speaker), new ConcurrentDictionary<int, int>(), Memory);

    /// <summary>Whether the other one's device will hear an event. Where the room is older than this server, the first one shows how far they are.</summary>
    public bool Reaches(string room, int speaker, Recipient listener) =>
        Find(room, speaker) is not { } next || next.GetValueOrDefault(listener.Actor) == listener.Place;

    /// <summary>An event has been passed on.</summary>
    public void Note(string room, int speaker, byte code, Recipient listener)
    {
        if (code == RealtimeClient.Anew)
        {
            Find(room, speaker)?.TryRemove(listener.Actor, out _);
            Find(room, listener.Actor)?.TryRemove(speaker, out _);
        }
        if (code >= RealtimeClient.Anew || !Reaches(room, speaker, listener))
            return;
        if (Find(room, speaker) == null)
            Begin(room, speaker);
        Find(room, speaker)![listener.Actor] = listener.Place + 1;
    }

    public void Dispose() => speakers.Dispose();

    ConcurrentDictionary<int, int>? Find(string room, int speaker) => speakers.Get<ConcurrentDictionary<int, int>>((room, speaker));
}
