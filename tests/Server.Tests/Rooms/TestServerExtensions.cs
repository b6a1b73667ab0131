using Dapper;
using Korvu.Server.Storage;

namespace Korvu.Server.Tests.Rooms;

static class TestServerExtensions
{
    extension(TestServer server)
    {
        public async Task<Guest> ConnectAsync(TestThread thread, TestPlayer? player = null, string? address = null) =>
            await new Guest(thread, address ?? server.Host.Address, player ?? await server.NewPlayerAsync())
                .ConnectAsync();

        /// <summary>Puts two players into a new private room. The first one is the master client.</summary>
        /// <param name="firstAddress">
        /// The address to which the first player connects, such as a proxy's. By default, the server's.
        /// </param>
        public async Task<(Guest, Guest)> CreateRoomForTwoAsync(TestThread thread, TestPlayer? first = null,
            TestPlayer? second = null, string? firstAddress = null)
        {
            var (guest1, guest2) =
                (await server.ConnectAsync(thread, first, firstAddress), await server.ConnectAsync(thread, second));
            var name = Guid.NewGuid().ToString();
            guest1.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, name));
            await guest1.WaitForAsync("joined");
            guest2.Client.JoinRoom(name);
            await guest2.WaitForAsync("joined");
            await guest1.WaitForAsync("2 entered");
            return (guest1, guest2);
        }

        /// <summary>While a table has another name, the server's queries fail as in a database outage.</summary>
        public Task<int> RenameTableAsync(string from, string to) =>
            server.ExecuteSqlAsync($"ALTER TABLE {from} RENAME TO {to}");

        public Task<int> ExecuteSqlAsync(string sql) =>
            server.Host.Services.GetRequiredService<Database>().WriteAsync(connection => connection.ExecuteAsync(sql));
    }
}
