/*
 * Seats players who search alike in one go, so that they meet instead of each opening a room.
 * MeetAsync groups a seeker with others of the same lobby, version and filter, and the batch
 * method handles such a group under a database lock. It tries existing rooms first and then fills
 * new ones in memory, which OpenAsync writes at the end. The results stand in the order of the
 * seekers, with null for those who got no seat.
 */
using System.Data.Common;
using Dapper;
using Korvu.Realtime;

namespace Korvu.Server.Rooms;

// Players who look for each other at the same moment. None of them finds a room, because nobody has opened one yet.
public sealed partial class RoomStore
{
    readonly Batches<(string Lobby, string Version, LobbyFilter Search), Seeker, RoomNews?> meetings;

    Task<RoomNews?> MeetAsync(Seeker seeker) =>
        meetings.DoAsync((seeker.Request.Lobby, seeker.Visitor.AppVersion, seeker.Search), seeker);

    /// <summary>
    /// Seats those who had no luck before in rooms that have been opened since, and the others with each other.
    /// </summary>
    Task<RoomNews?[]> MeetAsync(IReadOnlyList<Seeker> seekers) => database.WriteAsync(async db =>
    {
        // The first seeker can speak for all, because the key of the batch makes lobby, version
        // and search equal. The batch must not be empty.
        var (lobby, search) = (seekers[0].Request.Lobby, seekers[0].Search);
        // Other nodes have their own.
        await database.LockAsync(db, $"{lobby} {search}");
        // Holds connection ids and player ids together, so that a seeker is passed over if either
        // already has a seat.
        var seated = (await db.QueryAsync<(string Connection, string PlayerId)>($"""
            SELECT id, player_id FROM connections WHERE (id {database.IsIn("connections")} OR player_id {database.IsIn("players")}) AND room IS NOT NULL
            """, new
        {
            connections = seekers.Select(static seeker => seeker.Connection).ToArray(),
            players = seekers.Select(static seeker => seeker.PlayerId).ToArray(),
        })).SelectMany(static seat => new[] { seat.Connection, seat.PlayerId }).ToHashSet();
        var taken = (await db.QueryAsync<string>($"SELECT name FROM rooms WHERE name {database.IsIn("names")}", new
        {
            names = seekers.Select(static seeker => seeker.Request.Name).ToArray(),
        })).ToHashSet();
        var missed = await FindMissedAsync(db, [.. seekers.Select(static seeker => seeker.PlayerId)]);

        var news = new RoomNews?[seekers.Count];
        var opened = new List<(Room Room, List<Seeker> Members)>();
        // Saves queries: once a seeker without missed players finds no room, the rest of the group
        // would not find one either, as they search for the same.
        var isAnyoneWaiting = true;
        for (var i = 0; i < seekers.Count; i++)
        {
            var seeker = seekers[i];
            // A connection has one seat at a time, and so has a player.
            if (!seated.Add(seeker.Connection) || !seated.Add(seeker.PlayerId))
                continue;
            if (isAnyoneWaiting
                && await FindAsync(db, seeker.Connection, seeker.PlayerId, seeker.Visitor, lobby, search) is { } found)
            {
                news[i] = found;
                continue;
            }
            // Whom he has missed may still wait for the others.
            isAnyoneWaiting &= missed.Contains(seeker.PlayerId);
            // Finds the first new room that still waits, fits the search and has no member whom
            // this seeker has missed. For two-player rooms and nobody missed, seekers 1 and 2
            // share a room and seeker 3 opens the next.
            var place = opened.FindIndex(meeting => IsWaiting(meeting.Room)
                && search.Fits(Shown(meeting.Room, LobbyFilter.LevelKey), Shown(meeting.Room, LobbyFilter.RankKey))
                && !meeting.Members.Exists(member => missed[seeker.PlayerId].Contains(member.PlayerId)));
            if (place < 0)
            {
                // A room name that is in use, in the database or by an earlier seeker of this
                // batch, leaves this seeker without a seat.
                if (!taken.Add(seeker.Request.Name))
                    continue;
                place = opened.Count;
                opened.Add((Room.Create(seeker.Request, seeker.Visitor.AppVersion), []));
            }
            var (room, members) = opened[place];
            members.Add(seeker);
            // Enter returns a new room, so the entry in the list has to be replaced. The version
            // equals the number of members: 1 after the first, 2 after the second.
            opened[place] =
                (room.Enter(seeker.PlayerId, seeker.Visitor.NickName) with { Version = members.Count }, members);
            // Shows the room as it is at this entry. The first seeker's news lists him alone,
            // while the second's lists both connections and has Actor 2.
            news[i] = new RoomNews(opened[place].Room,
                [.. members.Select(static member => member.Connection)])
            { Actor = members.Count };
        }
        // Written after all are seated, so each new room is inserted once, in its final state.
        foreach (var (room, members) in opened)
            await OpenAsync(db, room, members);
        return news;
    });

    Task OpenAsync(DbConnection db, Room room, List<Seeker> members)
    {
        var values = new DynamicParameters();
        for (var i = 0; i < members.Count; i++)
        {
            values.Add($"connection{i}", members[i].Connection);
            values.Add($"player{i}", members[i].PlayerId);
        }
        // The position in the list gives the actor number, so members[0] becomes actor 1, as in
        // his news. Ids are passed as parameters, and numbers alone are put into the SQL text.
        var seats = members.Select(static (_, i) =>
            $"UPDATE connections SET player_id = @player{i}, room = @Name, actor = {i + 1} WHERE id = @connection{i};");
        return SaveAsync(db, room with { Version = room.Version - 1 }, $"""
            INSERT INTO rooms (name, created, state) VALUES (@Name, {database.CurrentTimeSql}, @state);
            {string.Concat(seats)}
            """, values);
    }

    /// <summary>
    /// Request provides the name and options of the room that is opened if no other place suits
    /// this seeker.
    /// </summary>
    sealed record Seeker(string Connection, string PlayerId, Visitor Visitor,
        EnterRoomParams Request, LobbyFilter Search);
}
