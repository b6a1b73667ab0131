using System.Diagnostics;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Startup;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;

namespace Korvu.Game.Developer.Showroom;

/// <summary>An exhibit that runs the whole game and its own server. The player has completed the tutorial.</summary>
sealed class RunningGame : OpenedExhibit
{
    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);

    /// <summary>On a busy machine, the game may need more time than <see cref="Timeout"/>.</summary>
    const int MinFramesBeforeTimeout = 3000;

    public RunningGame(World world) : base(world)
    {
        var serverFolder = Directory.CreateTempSubdirectory("korvu-show-").FullName;
        var server = Task.Run(() => EmbeddedServer.StartAsync(serverFolder)).Result;
        PlayerConnection = new BackendConnection(server.Address);
        world.Ended += () =>
        {
            PlayerConnection.Dispose();
            Task.Run(async () => await server.DisposeAsync()).Wait();
            Directory.Delete(serverFolder, recursive: true);
        };
        Task.Run(PreparePlayerAsync).Wait();

        LocalisationSetup.ConnectTextsTo(world);
        GameStarter.Start(world, Task.FromResult(server.Address));
        StepUntil(static () => GameFrameworkBootstrapper.FrameworkInitialised && FSM_Hub.MenuIsReady);
    }

    /// <summary>Signed in as the player of this game, in addition to the game's own connection.</summary>
    public BackendConnection PlayerConnection { get; }

    public void StepUntil(Func<bool> isDone)
    {
        var clock = Stopwatch.StartNew();
        var previousTime = TimeSpan.Zero;
        for (var frameCount = 0; !isDone(); frameCount++)
        {
            if (FullScreenError.CurrentMessage is { } error)
                throw new InvalidOperationException(error);
            if (clock.Elapsed > Timeout && frameCount > MinFramesBeforeTimeout)
                throw new TimeoutException(
                    $"The game waits forever in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "its start")}.");
            Thread.Sleep(5);
            var now = clock.Elapsed;
            // The server uses real time, so the game must not run faster.
            World.RunFrame((float)Math.Min((now - previousTime).TotalSeconds, 0.25));
            previousTime = now;
        }
    }

    async Task PreparePlayerAsync()
    {
        await PlayerConnection.CallAsync(new SignInWithDevice(
            "Standalone-" + World.DeviceIdentity.UniqueIdentifier, CreateAccount: true));
        await PlayerConnection.CallAsync(new SetDisplayName("Nala#12"));
        await PlayerConnection.TryCallFunctionAsync(AzureFunctionKeys.UpdatePlayerStatistics, new PlayerStatisticsData(
            [new()
            {
                StatisticName = UserStatisticKeys.FTUECheckpointKey, Value = UserStatisticKeys.CheckpointAfterTutorial,
            }]));
        var korvuId = await PlayerConnection.CreateKorvuAsync();
        await PlayerConnection.TryCallFunctionAsync(AzureFunctionKeys.UpdateKorvuName,
            new PlayfabKorvuNameData { korvuID = korvuId, korvuName = "Biscuit" });
        await PlayerConnection.TryCallFunctionAsync(AzureFunctionKeys.GrantFTUEChest, korvuId);
        // The server sends the community message only once. Fetching it here keeps it from covering the menu.
        await PlayerConnection.TryCallFunctionAsync(AzureFunctionKeys.GetCommunityMessage);
    }
}
