/*
 * Gives tests short ways to connect devices to the shared server, to set up a room for two and to
 * change the database behind the server's back. The methods that connect devices need the
 * TestThread of the running test.
 */
using Dapper;
using Korvu.Server.Storage;

namespace Korvu.Server.Tests.Rooms;

static class TestServerExtensions
{
    extension(TestServer server)
    {
        // Without a player it creates a new one, so two such calls give two different players. An
        // address, such as that of a proxy, replaces the server's own.
        public async Task<Device> ConnectAsync(TestThread thread, TestPlayer? player = null, string? address = null) =>
            await new Device(thread, address ?? server.Host.Address, player ?? await server.NewPlayerAsync())
                .ConnectAsync();

        public async Task<(Device MasterClient, Device OtherClient)> CreateRoomForTwoAsync(TestThread thread,
            TestPlayer? firstPlayer = null, TestPlayer? secondPlayer = null, string? addressForFirstPlayer = null)
        {
            var device1 = await server.ConnectAsync(thread, firstPlayer, addressForFirstPlayer);
            var device2 = await server.ConnectAsync(thread, secondPlayer);
            // A fresh name keeps rooms of different tests apart on the shared server.
            var roomName = Guid.NewGuid().ToString();
            device1.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, roomName));
            await device1.WaitForAsync("joined");
            device2.Client.JoinRoom(roomName);
            await device2.WaitForAsync("joined");
            // Without this wait, the entry could arrive after the test has cleared the log.
            await device1.WaitForAsync("2 entered");
            return (device1, device2);
        }

        /// <summary>Simulates a database outage: the server's queries fail while the table has another name.</summary>
        public Task<int> RenameTableAsync(string from, string to) =>
            server.ExecuteSqlAsync($"ALTER TABLE {from} RENAME TO {to}");

        // Runs the text as it stands, through the server's own Database service.
        public Task<int> ExecuteSqlAsync(string sql) =>
            server.Host.Services.GetRequiredService<Database>().WriteAsync(connection => connection.ExecuteAsync(sql));
    }
}
