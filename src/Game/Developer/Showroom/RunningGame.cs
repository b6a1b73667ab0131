using System.Diagnostics;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;

namespace Korvu.Game.Developer.Showroom;

/// <summary>
/// The whole game in its main menu, with its own server, which stops together with it. The player has completed the
/// tutorial.
/// </summary>
sealed class RunningGame : ExhibitPlace
{
    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);

    /// <summary>Counted in frames, because on a busy machine the game makes little progress in a minute.</summary>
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

        TextLookup.Connect(world);
        InitScene.Open(world, Task.FromResult(server.Address));
        StepUntil(static () => GameFrameworkBootstrapper.FrameworkInitialised && FSM_Hub.MenuIsReady);
    }

    /// <summary>A second connection to the server for the same player.</summary>
    public BackendConnection Player { get; }

    public void StepUntil(Func<bool> isDone)
    {
        var clock = Stopwatch.StartNew();
        var last = TimeSpan.Zero;
        for (var steps = 0; !isDone(); steps++)
        {
            if (FullScreenError.CurrentMessage is { } error)
                throw new InvalidOperationException(error);
            if (clock.Elapsed > Timeout && steps > MinimumFrames)
                throw new TimeoutException($"The game waits forever in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "its start")}.");
            // The game must not run faster than the server, which uses real time.
            Thread.Sleep(5);
            var now = clock.Elapsed;
            World.Step((float)Math.Min((now - last).TotalSeconds, 0.25));
            last = now;
            // Pictures that are painted in the background are only finished by later frames, so paint them at once.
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
        var creature = await Player.CreateFirstCreatureAsync();
        await Player.TryCallFunctionAsync(AzureFunctionKeys.UpdateKorvuName,
            new PlayfabKorvuNameData { korvuID = creature, korvuName = "Biscuit" });
        await Player.TryCallFunctionAsync(AzureFunctionKeys.GrantFTUEChest, creature);
        // Reads the message of the day, which would otherwise cover the menu.
        await Player.TryCallFunctionAsync(AzureFunctionKeys.GetCommunityMessage);
    }
}
