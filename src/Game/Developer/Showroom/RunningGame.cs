using System.Diagnostics;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;

namespace Korvu.Game.Developer.Showroom;

/// <summary>
/// A whole game at its main menu, on a server of its own that ends with it. The player has done the lessons.
/// </summary>
sealed class RunningGame : Place
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    /// <summary>In steps: on a busy machine minutes go by in which the game has hardly lived.</summary>
    const int LongWait = 3000;

    public RunningGame(World world) : base(world)
    {
        var folder = Directory.CreateTempSubdirectory("korvu-show-").FullName;
        var server = Task.Run(() => HomeServer.StartAsync(folder)).Result;
        Player = new BackendConnection(server.Address);
        world.Ended += () =>
        {
            Player.Dispose();
            Task.Run(async () => await server.DisposeAsync()).Wait();
            Directory.Delete(folder, recursive: true);
        };
        Task.Run(PreparePlayer).Wait();

        TextLookup.Connect(world);
        InitScene.Open(world, Task.FromResult(server.Address));
        StepUntil(static () => GameFrameworkBootstrapper.FrameworkInitialised && FSM_Hub.MenuStands);
    }

    /// <summary>The player's own line to the server, beside that of his game.</summary>
    public BackendConnection Player { get; }

    public void StepUntil(Func<bool> isDone)
    {
        var clock = Stopwatch.StartNew();
        var last = TimeSpan.Zero;
        for (var steps = 0; !isDone(); steps++)
        {
            if (FullScreenError.CurrentMessage is { } error)
                throw new InvalidOperationException(error);
            if (clock.Elapsed > Patience && steps > LongWait)
                throw new TimeoutException($"The game waits forever in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "its start")}.");
            // Whoever waits for a server must not live faster than it does.
            Thread.Sleep(5);
            var now = clock.Elapsed;
            World.Step((float)Math.Min((now - last).TotalSeconds, 0.25));
            last = now;
            // A camera may have asked for pictures, and without frames those that are painted aside never come.
            World.Canvases.PaintsAside = false;
        }
    }

    async Task PreparePlayer()
    {
        await Player.CallAsync(new SignInWithDevice(
            "Standalone-" + World.Device.UniqueIdentifier, CreateAccount: true));
        await Player.CallAsync(new SetDisplayName("Nala#12"));
        await Player.RunFunctionAsync(AzureFunctionKeys.UpdatePlayerStatistics, new PlayerStatisticsData(
            [new() { StatisticName = UserStatisticKeys.FTUECheckpointKey, Value = UserStatisticKeys.LastCheckpoint }]));
        var creature = await Player.RecruitAsync();
        await Player.RunFunctionAsync(AzureFunctionKeys.UpdateKorvuName,
            new PlayfabKorvuNameData { korvuID = creature, korvuName = "Biscuit" });
        await Player.RunFunctionAsync(AzureFunctionKeys.GrantFTUEChest, creature);
        // Otherwise the news of the day would lie over the menu.
        await Player.RunFunctionAsync(AzureFunctionKeys.GetCommunityMessage);
    }
}
