/*
 * Extends TestServer with the steps that room tests share: connecting a guest, bringing two into
 * one room, and changing the database beneath the running server. MeetAsync builds on EnterAsync
 * and returns only when both guests know of each other.
 */
using Dapper;
using Korvu.Server.Storage;

namespace Korvu.Server.Tests.Rooms;

/// <summary>How players of the tests come together.</summary>
static class Meetings
{
    extension(TestServer server)
    {
        // Without a player a new one is made; without an address the guest connects directly to
        // the server.
        public async Task<Guest> EnterAsync(TestThread thread, TestPlayer? player = null, string? address = null) =>
            await new Guest(thread, address ?? server.Game.Address, player ?? await server.NewPlayerAsync())
                .ConnectAsync();

        /// <summary>Two players in one room; the first is master.</summary>
        public async Task<(Guest, Guest)> MeetAsync(TestThread thread, TestPlayer? first = null,
            TestPlayer? second = null, string? firstAddress = null)
        {
            var (one, two) =
                (await server.EnterAsync(thread, first, firstAddress), await server.EnterAsync(thread, second));
            // A random name keeps rooms of different tests on one server apart. The second guest
            // may join by it only after the first has joined, since the room must exist by then.
            var name = Guid.NewGuid().ToString();
            one.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, name));
            await one.HearsAsync("joined");
            two.Client.JoinRoom(name);
            await two.HearsAsync("joined");
            await one.HearsAsync("2 entered");
            return (one, two);
        }

        /// <summary>Takes a table away from the server, or gives it back.</summary>
        public Task<int> RenameAsync(string from, string to) =>
            server.ExecuteAsync($"ALTER TABLE {from} RENAME TO {to}");

        // Runs on the server's own Database service, so a renamed table stays missing for the
        // server until a second call swaps the names back.
        public Task<int> ExecuteAsync(string sql) =>
            server.Game.Services.GetRequiredService<Database>().WriteAsync(connection => connection.ExecuteAsync(sql));
    }
}
