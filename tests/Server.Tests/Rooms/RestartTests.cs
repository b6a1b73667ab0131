namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks that players can continue a match after a restart of the server.</summary>
public sealed class RestartTests
{
    [Fact]
    public async Task After_a_restart_a_player_sees_that_the_opponent_is_still_disconnected()
    {
        using var server = await ServerProgram.StartAsync();
        using var proxy = new UnreliableProxy(server.Address);
        TestThread.Run(async thread =>
        {
            var duel = await Duel.CreateAsync(thread, () => server.Address, masterAddress: () => proxy.Address);
            var client = duel.Other.Guest.Client;
            // The old server has no time to notice this, and the new one has never had a connection to the opponent.
            proxy.Disconnect();
            await server.KillAsync();
            await server.RestartAsync();
            await thread.WaitUntilAsync(() => client.Room!.Players.Any(client.IsSilent));
            Assert.DoesNotContain(client.Room!.Players, player => player.IsSilent);
            proxy.Reconnect();
            await thread.WaitUntilAsync(() => !client.Room!.Players.Any(client.IsSilent));
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Players_return_to_their_seats_after_a_restart(bool isPlanned)
    {
        using var server = await ServerProgram.StartAsync();
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Address);
            foreach (var side in duel.Sides)
                side.Guest.Log.Clear();
            await thread.WaitUntilAsync(() => duel.Other.Guest.Events.Count > 0);
            foreach (var side in duel.Sides)
                side.Guest.Events.Clear();

            // The server may end before it has forwarded all of these.
            foreach (var code in (ReadOnlySpan<byte>)[40, 41, 42])
                duel.Master.Guest.Client.Raise(code, receivers: ReceiverGroup.All);
            duel.Other.Guest.Client.Raise(50);
            duel.Other.Guest.Client.CreateObject("Player", []);
            await (isPlanned ? server.StopAsync() : server.KillAsync());
            duel.Master.Guest.Client.Raise(43, receivers: ReceiverGroup.All);
            duel.Other.Guest.Client.Raise(51);
            duel.Other.Guest.Client.CreateObject("Power", []);
            await server.RestartAsync();

            foreach (var side in duel.Sides)
            {
                await side.Guest.WaitForAsync("joined");
                Assert.True(side.Guest.Client.LocalPlayer!.HasRejoined);
                await thread.WaitUntilAsync(() => side.Guest.Objects.Count == 4);
                Assert.Equal(["joined", "object 3", "object 4"], side.Guest.Log.Order(StringComparer.Ordinal));
            }
            Assert.True(duel.Master.Guest.Client.IsMasterClient);
            duel.Master.Guest.Client.Raise(44, receivers: ReceiverGroup.All);
            duel.Other.Guest.Client.Raise(52);
            await thread.WaitUntilAsync(() => duel.Other.Guest.Events is [.., { Code: 44 }]
                && duel.Master.Guest.Events.Count >= 8);
            Assert.Equal([40, 41, 42, 43, 44], duel.Other.Guest.Events.Select(data => data.Code));
            Assert.Equal([40, 41, 42, 43, 44],
                duel.Master.Guest.Events.Where(data => data.Sender == 1).Select(data => data.Code));
            Assert.Equal([50, 51, 52],
                duel.Master.Guest.Events.Where(data => data.Sender == 2).Select(data => data.Code));
        });
    }
}
