using Dapper;
using Korvu.Server.Storage;

namespace Korvu.Server.Tests.Rooms;

static class TestServerExtensions
{
    extension(TestServer server)
    {
        public async Task<Device> ConnectAsync(TestThread thread, TestPlayer? player = null, string? address = null) =>
            await new Device(thread, address ?? server.Host.Address, player ?? await server.NewPlayerAsync())
                .ConnectAsync();

        /// <summary>Puts two players into a new private room. The first one is the master client.</summary>
        /// <param name="firstAddress">
        /// The address to which the first player connects, such as a proxy's. By default, the server's.
        /// </param>
        public async Task<(Device, Device)> CreateRoomForTwoAsync(TestThread thread, TestPlayer? first = null,
            TestPlayer? second = null, string? firstAddress = null)
        {
            var (device1, device2) =
                (await server.ConnectAsync(thread, first, firstAddress), await server.ConnectAsync(thread, second));
            var name = Guid.NewGuid().ToString();
            device1.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, name));
            await device1.WaitForAsync("joined");
            device2.Client.JoinRoom(name);
            await device2.WaitForAsync("joined");
            await device1.WaitForAsync("2 entered");
            return (device1, device2);
        }

        /// <summary>While a table has another name, the server's queries fail as in a database outage.</summary>
        public Task<int> RenameTableAsync(string from, string to) =>
            server.ExecuteSqlAsync($"ALTER TABLE {from} RENAME TO {to}");

        public Task<int> ExecuteSqlAsync(string sql) =>
            server.Host.Services.GetRequiredService<Database>().WriteAsync(connection => connection.ExecuteAsync(sql));
    }
}
