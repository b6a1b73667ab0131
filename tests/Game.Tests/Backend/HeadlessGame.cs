using System.Diagnostics;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Startup;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;

namespace Korvu.Game.Tests.Backend;

/// <summary>The whole game without a window.</summary>
public sealed class HeadlessGame : IDisposable
{
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(60);

    /// <summary>The timeout applies only after this many frames, because a busy machine may be slow.</summary>
    const int MinimumFrames = 6000;

    readonly PrivateServer server;
    readonly bool ownsServer;

    /// <summary>Starts the game with a new server, which stops together with it.</summary>
    public HeadlessGame() : this(new PrivateServer()) => ownsServer = true;

    /// <param name="folder">The device's folder for preferences. A game with the same folder has the same
    /// player.</param>
    /// <param name="hasCreature">Whether the player already has a creature. Otherwise the game creates one.</param>
    public HeadlessGame(PrivateServer server, string? folder = null, bool waitForStart = true, bool hasCreature = false)
    {
        this.server = server;
        World = new World(folder is null ? null : Path.Combine(folder, "preferences.json"));
        if (hasCreature)
            Task.Run(() => CreatePlayerAsync(server.Address, "Standalone-" + World.Device.UniqueIdentifier)).Wait();
        LocalisationSetup.Connect(World);
        GameStarter.Start(World, Task.FromResult(server.Address));
        if (waitForStart)
            WaitForStart();
    }

    public World World { get; }

    /// <summary>
    /// Runs an empty frame, which gives this thread the game's synchronisation context. Without it, a panel that the
    /// test opens could wait forever for an asynchronous method.
    /// </summary>
    public void UseGameContext() => World.RunFrame(0);

    public void WaitForStart()
    {
        PlayUntil(() => GameFrameworkBootstrapper.FrameworkInitialised || FullScreenError.CurrentMessage is not null);
        Assert.Null(FullScreenError.CurrentMessage);
    }

    /// <summary>Returns the id of the creature that the game creates for a new player.</summary>
    public int WaitForFirstCreature()
    {
        PlayUntil(static () => Service.Get<UIPanelService>()
            .GetPanel<PNL_KavomariCreation>().korvuAppreance is { HasCreature: true });
        return KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Keys.Single();
    }

    /// <summary>Turns over all reward cards and closes the panel.</summary>
    public void OpenRewards()
    {
        const int speed = 5;
        var rewards = Service.Get<UIPanelService>().GetPanel<PNL_RewardOpening>();
        PlayUntil(() => rewards.rewardScroller.canUpdateScales, speed);
        Assert.False(rewards.closeButton.IsActiveSelf);
        rewards.rewardScroller.SkipToEnd();
        PlayUntil(() => rewards.closeButton.IsActiveSelf, speed);
        Assert.Equal(rewards.allRewardsToShow.Count, rewards.totalFlippedCards);
        rewards.CloseRewardSequence();
        PlayUntil(() => !rewards.Object.IsActive, speed);
    }

    /// <param name="speed">How far each frame advances the game, in hundredths of a second.</param>
    public void PlayUntil(Func<bool> isDone, float speed = 1)
    {
        var clock = Stopwatch.StartNew();
        for (var frames = 0; !isDone(); frames++)
        {
            Assert.True(clock.Elapsed < Timeout || frames < MinimumFrames,
                $"Timeout in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "its start")}.");
            World.RunFrame(speed / 100);
            Thread.Sleep(1);
        }
    }

    public T Wait<T>(Task<T> task)
    {
        PlayUntil(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    public void Wait(Task task)
    {
        PlayUntil(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    /// <summary>Gives the player's creature a deck, and closes the message of the day that covers the menu.</summary>
    public void EnterMenuWithDeck()
    {
        var panels = Service.Get<UIPanelService>();
        var dailyMessage = panels.GetPanel(Hub_UIPanelIds.CommunityMessagePopup);
        // Until the loading screen disappears, the menu may still hide the message.
        PlayUntil(() => dailyMessage.Object.IsActive && !panels.PanelIsActive(Framework_UIPanelIds.Loading));
        var creatureId = KorvuService.instance.GetFullKorvuInventoryItemList()[0].playfabData.kavomariID;
        Assert.True(Wait(CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(
            creatureId, addCards: true))));
        dailyMessage.Locked = false;
        dailyMessage.UI_ClosePopup_Cancel();
        PlayUntil(() => !dailyMessage.Object.IsActive);
    }

    public void Dispose()
    {
        World.Dispose();
        if (ownsServer)
            server.Dispose();
    }

    static async Task CreatePlayerAsync(string address, string deviceId)
    {
        using var connection = new BackendConnection(address);
        await connection.CallAsync(new SignInWithDevice(deviceId, CreateAccount: true));
        await connection.CreateFirstCreatureAsync();
    }
}
