/*
 * Runs the server as a separate process, so that it can be stopped, killed and started again while
 * the clients stay alive. The clients reconnect by themselves; the tests only wait for the results
 * in their logs, events and objects. One test cuts the referee's connection through a proxy, and
 * the other sends events and creates objects before and during the outage.
 */
namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks that players can continue a match after a restart of the server.</summary>
public sealed class RestartTests
{
    [Fact]
    public async Task After_a_restart_the_opponent_sees_that_the_referee_is_still_disconnected()
    {
        using var server = await ServerProgram.StartAsync();
        // Only the referee connects through the proxy, so cutting it leaves the opponent's own
        // connection intact.
        using var proxy = new UnreliableProxy(server.Address);
        TestThread.Run(async thread =>
        {
            var duel = await Duel.CreateAsync(thread, () => server.Address, refereeAddress: () => proxy.Address);
            var client = duel.Opponent.Guest.Client;
            // The server is killed before it can notice that the referee is disconnected.
            proxy.Disconnect();
            await server.KillAsync();
            await server.StartProcessAsync();
            await thread.WaitUntilAsync(() => client.Room!.Players.Any(client.IsSilent));
            // The client has noticed the silence itself. The restarted server has not reported it yet.
            Assert.DoesNotContain(client.Room!.Players, player => player.IsSilent);
            proxy.Reconnect();
            await thread.WaitUntilAsync(() => !client.Room!.Players.Any(client.IsSilent));
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task After_a_restart_players_rejoin_and_miss_no_events(bool isPlanned)
    {
        using var server = await ServerProgram.StartAsync();
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Address);
            foreach (var side in duel.Sides)
                side.Guest.Log.Clear();
            // The events from the start of the match must have arrived before the lists are
            // cleared. Otherwise they could appear among the events checked below.
            await thread.WaitUntilAsync(() => duel.Opponent.Guest.Events.Count > 0);
            foreach (var side in duel.Sides)
                side.Guest.Events.Clear();

            // The server may end before it has forwarded all of these events.
            foreach (var code in (ReadOnlySpan<byte>)[40, 41, 42])
                duel.Referee.Guest.Client.SendEvent(code, receivers: ReceiverGroup.All);
            duel.Opponent.Guest.Client.SendEvent(50);
            duel.Opponent.Guest.Client.CreateObject("Player", []);
            await (isPlanned ? server.StopAsync() : server.KillAsync());
            // No server is running now, so the clients must keep these events and the object until
            // they have rejoined.
            duel.Referee.Guest.Client.SendEvent(43, receivers: ReceiverGroup.All);
            duel.Opponent.Guest.Client.SendEvent(51);
            duel.Opponent.Guest.Client.CreateObject("Power", []);
            await server.StartProcessAsync();

            foreach (var side in duel.Sides)
            {
                await side.Guest.WaitForAsync("joined");
                Assert.True(side.Guest.Client.LocalPlayer!.HasRejoined);
                // Two objects come from the start of the match, and two were created around the
                // restart.
                await thread.WaitUntilAsync(() => side.Guest.Objects.Count == 4);
                // An object can appear before or after "joined", so the log is sorted before the
                // comparison. It also proves that no player was seen leaving.
                Assert.Equal(["joined", "object 3", "object 4"], side.Guest.Log.Order(StringComparer.Ordinal));
            }
            Assert.True(duel.Referee.Guest.Client.IsMasterClient);
            duel.Referee.Guest.Client.SendEvent(44, receivers: ReceiverGroup.All);
            duel.Opponent.Guest.Client.SendEvent(52);
            // The referee gets 8 events: his own 40 to 44, which went to all, and 50 to 52 from
            // the opponent.
            await thread.WaitUntilAsync(() => duel.Opponent.Guest.Events is [.., { Code: 44 }]
                && duel.Referee.Guest.Events.Count >= 8);
            Assert.Equal([40, 41, 42, 43, 44], duel.Opponent.Guest.Events.Select(data => data.Code));
            // The events are compared for each sender, because only the order within one sender's
            // events is fixed.
            Assert.Equal([40, 41, 42, 43, 44],
                duel.Referee.Guest.Events.Where(data => data.Sender == 1).Select(data => data.Code));
            Assert.Equal([50, 51, 52],
                duel.Referee.Guest.Events.Where(data => data.Sender == 2).Select(data => data.Code));
        });
    }
}
