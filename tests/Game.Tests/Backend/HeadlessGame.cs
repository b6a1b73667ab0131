using System.Diagnostics;
using Korvu.Engine.Scenes;
using Korvu.Game.Collection;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Startup;
using Korvu.Utilities;
using Quorvell.GameFramework;
using Quorvell.UIPanels;

namespace Korvu.Game.Tests.Backend;

/// <summary>The whole game without a window.</summary>
public sealed class HeadlessGame : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    readonly PrivateServer? ownServer;

    public HeadlessGame() : this(new PrivateServer()) => ownServer = server;

    readonly PrivateServer server;

    /// <param name="folder">Where the device keeps its files, to go on as its player.</param>
    /// <param name="waitForStart">Whether the game must have started when this returns.</param>
    public HeadlessGame(PrivateServer server, string? folder = null, bool waitForStart = true)
    {
        this.server = server;
        World = new World(folder is null ? null : Path.Combine(folder, "preferences.json"));
        InitScene.Open(World, Task.FromResult(server.Address));
        if (waitForStart)
            WaitForStart();
    }

    public World World { get; }

    public void WaitForStart()
    {
        PlayUntil(() => GameFrameworkBootstrapper.FrameworkInitialised || FullScreenError.CurrentMessage is not null);
        Assert.Null(FullScreenError.CurrentMessage);
    }

    /// <summary>Waits for the creature with which the menus greet a new player, and answers with its number.</summary>
    public int MeetFirstCreature()
    {
        PlayUntil(static () => Service.Get<UIPanelService>().GetPanel<PNL_KavomariCreation>().korvuAppreance is { HasSomebody: true });
        return KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Keys.Single();
    }

    /// <summary>Unpacks what the player has got. Everything turns over, and only then the way on opens.</summary>
    public void SeeRewards()
    {
        const int hurry = 5;
        var rewards = Service.Get<UIPanelService>().GetPanel<PNL_RewardOpening>();
        PlayUntil(() => rewards.rewardScroller.canUpdateScales, hurry);
        Assert.False(rewards.closeButton.IsActiveSelf);
        rewards.rewardScroller.SkipToEnd();
        PlayUntil(() => rewards.closeButton.IsActiveSelf, hurry);
        Assert.Equal(rewards.allRewardsToShow.Count, rewards.totalFlippedCards);
        rewards.CloseRewardSequence();
        PlayUntil(() => !rewards.Object.IsActive, hurry);
    }

    /// <param name="hurry">How much faster than the clock on the wall the game's time runs.</param>
    public void PlayUntil(Func<bool> isDone, float hurry = 1)
    {
        for (var clock = Stopwatch.StartNew(); !isDone();)
        {
            Assert.True(clock.Elapsed < Patience, "The game waits forever.");
            World.Step(hurry / 100);
            Thread.Sleep(1);
        }
    }

    public T Play<T>(Task<T> task)
    {
        PlayUntil(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    public void Play(Task task)
    {
        PlayUntil(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        World.Dispose();
        ownServer?.Dispose();
    }
}
