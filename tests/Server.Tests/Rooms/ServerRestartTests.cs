/*
 * Checks what clients notice and still receive when the server goes down and comes back. Each test
 * starts a server of its own, because it kills or stops it, and then drives a pair of players,
 * referee and opponent, inside TestThread.Run. The server's address is passed as a function, so it
 * is read when needed and not fixed when the pair is created.
 */
namespace Korvu.Server.Tests.Rooms;

public sealed class ServerRestartTests
{
    [Fact]
    public async Task After_a_restart_the_opponent_sees_that_the_referee_is_still_disconnected()
    {
        using var server = await ServerProgram.StartAsync();
        using var proxy = new UnreliableProxy(server.Address);
        TestThread.Run(async thread =>
        {
            var pair =
                await PlayerPair.CreateInRoomAsync(thread, () => server.Address,
                    refereeProxyAddress: () => proxy.Address);
            var opponentClient = pair.Opponent.Device.Client;
            await server.KillAsync();
            // Blocks the referee before the server is back, so that only the opponent, who does
            // not use the proxy, can reach the restarted server.
            proxy.BlockConnections();
            await server.StartProcessAsync();
            await thread.WaitUntilAsync(() => opponentClient.Room!.Players.Any(opponentClient.SeemsSilent));
            // The restarted server does not know yet that the referee is silent. The client has noticed it itself.
            const int refereeNumber = 1;
            Assert.False(opponentClient.Room!.Find(refereeNumber)!.IsSilent);
            proxy.AllowConnections();
            // Once the referee gets through again, the opponent's client must withdraw its own
            // suspicion as well.
            await thread.WaitUntilAsync(() => !opponentClient.Room!.Players.Any(opponentClient.SeemsSilent));
        });
    }

    /// <summary>
    /// Events must survive both ways of going down: true kills the server, false stops it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task After_a_restart_players_rejoin_and_miss_no_events(bool isServerKilled)
    {
        using var server = await ServerProgram.StartAsync();
        TestThread.Run(async thread =>
        {
            var pair = await PlayerPair.CreateWithMatchAsync(thread, () => server.Address);
            foreach (var side in pair.Sides)
                side.Device.Log.Clear();
            // Events from the start of the match have to arrive before the lists are cleared, or
            // they would mix with the codes compared below.
            await thread.WaitUntilAsync(() => pair.Opponent.Device.Events.Count > 0);
            foreach (var side in pair.Sides)
                side.Device.Events.Clear();

            // Nothing waits for these events, so the server may go down at any stage of handling
            // them. The referee is among the receivers of its own events.
            foreach (var code in (ReadOnlySpan<byte>)[40, 41, 42])
                pair.Referee.Device.Client.SendEvent(code, receivers: ReceiverGroup.All);
            pair.Opponent.Device.Client.SendEvent(50);
            pair.Opponent.Device.Client.CreateNetworkObject("Player", []);
            await (isServerKilled ? server.KillAsync() : server.StopAsync());
            // Sent while no server is running, so the clients have to keep these messages until
            // they have rejoined.
            pair.Referee.Device.Client.SendEvent(43, receivers: ReceiverGroup.All);
            pair.Opponent.Device.Client.SendEvent(51);
            pair.Opponent.Device.Client.CreateNetworkObject("Power", []);
            await server.StartProcessAsync();

            foreach (var side in pair.Sides)
            {
                await side.Device.WaitForAsync("joined");
                Assert.True(side.Device.Client.LocalPlayer!.HasRejoined);
                // The start of the match has created the objects 1 and 2.
                await thread.WaitUntilAsync(() => side.Device.Objects.Count == 4);
                // Sorted because the order of the three entries is not fixed. An object reported
                // twice would add an entry and fail.
                Assert.Equal(["joined", "object 3", "object 4"], side.Device.Log.Order(StringComparer.Ordinal));
            }
            Assert.True(pair.Referee.Device.Client.IsMasterClient);
            pair.Referee.Device.Client.SendEvent(44, receivers: ReceiverGroup.All);
            pair.Opponent.Device.Client.SendEvent(52);
            // The referee expects 8 events: its own five, 40 to 44, and the opponent's three, 50
            // to 52. With >= a surplus event does not block the wait but fails in the comparisons
            // below.
            await thread.WaitUntilAsync(() => pair.Opponent.Device.Events is [.., { Code: 44 }]
                && pair.Referee.Device.Events.Count >= 8);
            const int refereeNumber = 1, opponentNumber = 2;
            Assert.Equal([40, 41, 42, 43, 44], pair.Opponent.Device.Events.Select(data => data.Code));
            // Compares each sender separately, because only the order within one sender is fixed,
            // not how the two mix.
            Assert.Equal([40, 41, 42, 43, 44],
                pair.Referee.Device.Events.Where(data => data.Sender == refereeNumber).Select(data => data.Code));
            Assert.Equal([50, 51, 52],
                pair.Referee.Device.Events.Where(data => data.Sender == opponentNumber).Select(data => data.Code));
        });
    }
}
