using System.Diagnostics;
using Korvu.Realtime;

namespace Korvu.Server.Tests.Rooms;

/// <summary>A match outlasts its server.</summary>
public sealed class RestartTests
{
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

            var clock = Stopwatch.StartNew();
            await (isPlanned ? server.StopAsync() : server.KillAsync());
            Assert.InRange(clock.Elapsed.TotalSeconds, 0, 5);
            duel.Master.Guest.Client.Raise(40);
            await server.RestartAsync();

            foreach (var side in duel.Sides)
            {
                await side.Guest.HearsAsync("joined");
                Assert.True(side.Guest.Client.LocalPlayer!.HasRejoined);
                Assert.Equal(["joined"], side.Guest.Diary);
            }
            Assert.True(duel.Master.Guest.Client.IsMasterClient);
            duel.Master.Guest.Client.Raise(41);
            await thread.UntilAsync(() => duel.Other.Guest.Events[^1].Code == 41);
        }, secondsAtMost: 40);
    }
}
