namespace Korvu.Server.Tests.Rooms;

/// <summary>A match outlasts its server.</summary>
public sealed class RestartTests
{
    [Fact]
    public async Task A_player_who_returns_alone_is_told_that_the_opponent_will_not()
    {
        using var server = await ServerProgram.StartAsync();
        using var cable = new Cable(server.Address);
        TestThread.Run(async thread =>
        {
            var duel = await Duel.MeetAsync(thread, () => server.Address, mastersLine: () => cable.Address);
            var client = duel.Other.Guest.Client;
            // Too late for the old server to notice, and the new one has never heard of him.
            cable.PullOut();
            await server.KillAsync();
            await server.RestartAsync();
            await thread.UntilAsync(() => client.Room!.Players.Any(client.IsSilent));
            Assert.DoesNotContain(client.Room!.Players, player => player.IsSilent);
            cable.PlugIn();
            await thread.UntilAsync(() => !client.Room!.Players.Any(client.IsSilent));
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Players_come_back_to_their_seats_after_a_restart(bool isPlanned)
    {
        using var server = await ServerProgram.StartAsync();
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Address);
            foreach (var side in duel.Sides)
                side.Guest.Diary.Clear();
            await thread.UntilAsync(() => duel.Other.Guest.Events.Count > 0);
            foreach (var side in duel.Sides)
                side.Guest.Events.Clear();

            // Some of this is still on its way when the server ends.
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
                await side.Guest.HearsAsync("joined");
                Assert.True(side.Guest.Client.LocalPlayer!.HasRejoined);
                await thread.UntilAsync(() => side.Guest.Objects.Count == 4);
                Assert.Equal(["joined", "object 3", "object 4"], side.Guest.Diary.Order(StringComparer.Ordinal));
            }
            Assert.True(duel.Master.Guest.Client.IsMasterClient);
            duel.Master.Guest.Client.Raise(44, receivers: ReceiverGroup.All);
            duel.Other.Guest.Client.Raise(52);
            await thread.UntilAsync(() => duel.Other.Guest.Events is [.., { Code: 44 }]
                && duel.Master.Guest.Events.Count >= 8);
            Assert.Equal([40, 41, 42, 43, 44], duel.Other.Guest.Events.Select(data => data.Code));
            Assert.Equal([40, 41, 42, 43, 44],
                duel.Master.Guest.Events.Where(data => data.Sender == 1).Select(data => data.Code));
            Assert.Equal([50, 51, 52],
                duel.Master.Guest.Events.Where(data => data.Sender == 2).Select(data => data.Code));
        });
    }
}
