using System.Diagnostics;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;

namespace Korvu.Game.Developer.Showroom;

/// <summary>
/// An exhibit that runs the whole game with a server of its own. It starts in the main menu, with a player who has
/// completed the tutorial.
/// </summary>
sealed class RunningGame : OpenedExhibit
{
    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);

    /// <summary>The timeout applies only after this many frames, because a busy machine may be slow.</summary>
    const int MinimumFrames = 3000;

    public RunningGame(World world) : base(world)
    {
        var folder = Directory.CreateTempSubdirectory("korvu-show-").FullName;
        var server = Task.Run(() => EmbeddedServer.StartAsync(folder)).Result;
        Player = new BackendConnection(server.Address);
        world.Ended += () =>
        {
            Player.Dispose();
            Task.Run(async () => await server.DisposeAsync()).Wait();
            Directory.Delete(folder, recursive: true);
        };
        Task.Run(PreparePlayer).Wait();

        LocalisationSetup.Connect(world);
        GameStarter.Start(world, Task.FromResult(server.Address));
        StepUntil(static () => GameFrameworkBootstrapper.FrameworkInitialised && FSM_Hub.MenuIsReady);
    }

    /// <summary>Another connection to the server, signed in as the player of this game.</summary>
    public BackendConnection Player { get; }

    public void StepUntil(Func<bool> isDone)
    {
        var clock = Stopwatch.StartNew();
        var previousTime = TimeSpan.Zero;
        for (var frames = 0; !isDone(); frames++)
        {
            if (FullScreenError.CurrentMessage is { } error)
                throw new InvalidOperationException(error);
            if (clock.Elapsed > Timeout && frames > MinimumFrames)
                throw new TimeoutException(
                    $"The game waits forever in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "its start")}.");
            // The game must not run faster than the server, which uses real time.
            Thread.Sleep(5);
            var now = clock.Elapsed;
            World.RunFrame((float)Math.Min((now - previousTime).TotalSeconds, 0.25));
            previousTime = now;
            // While the game loads, it leaves out unfinished pictures. An exhibit must show all of them.
            World.Canvases.PaintsInBackground = false;
        }
    }

    async Task PreparePlayer()
    {
        await Player.CallAsync(new SignInWithDevice(
            "Standalone-" + World.Device.UniqueIdentifier, CreateAccount: true));
        await Player.CallAsync(new SetDisplayName("Nala#12"));
        await Player.TryCallFunctionAsync(AzureFunctionKeys.UpdatePlayerStatistics, new PlayerStatisticsData(
            [new() { StatisticName = UserStatisticKeys.FTUECheckpointKey, Value = UserStatisticKeys.LastCheckpoint }]));
        var creatureId = await Player.CreateFirstCreatureAsync();
        await Player.TryCallFunctionAsync(AzureFunctionKeys.UpdateKorvuName,
            new PlayfabKorvuNameData { korvuID = creatureId, korvuName = "Biscuit" });
        await Player.TryCallFunctionAsync(AzureFunctionKeys.GrantFTUEChest, creatureId);
        // Reads the message of the day, which would otherwise cover the menu.
        await Player.TryCallFunctionAsync(AzureFunctionKeys.GetCommunityMessage);
    }
}
