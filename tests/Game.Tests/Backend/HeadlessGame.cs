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
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    /// <summary>A busy machine may need longer for them, and is no reason to give up.</summary>
    const int PatientFrames = 6000;

    readonly PrivateServer? ownServer;

    public HeadlessGame() : this(new PrivateServer()) => ownServer = server;

    readonly PrivateServer server;

    /// <param name="folder">Where the device keeps its files, to go on as its player.</param>
    /// <param name="waitForStart">Whether the game must have started when this returns.</param>
    /// <param name="hasCreature">Whether the player has a creature already. Otherwise he must meet the first
    /// one.</param>
    public HeadlessGame(PrivateServer server, string? folder = null, bool waitForStart = true, bool hasCreature = false)
    {
        this.server = server;
        World = new World(folder is null ? null : Path.Combine(folder, "preferences.json"));
        if (hasCreature)
            Task.Run(() => RecruitAsync(server.Address, "Standalone-" + World.Device.UniqueIdentifier)).Wait();
        TextLookup.Connect(World);
        InitScene.Open(World, Task.FromResult(server.Address));
        if (waitForStart)
            WaitForStart();
    }

    public World World { get; }

    /// <summary>
    /// Leaves the context that the test runner has put on the thread. It would wait without end for what a screen
    /// awaits there and no later frame brings back.
    /// </summary>
    public void EnterFrame() => World.Step(0);

    public void WaitForStart()
    {
        PlayUntil(() => GameFrameworkBootstrapper.FrameworkInitialised || FullScreenError.CurrentMessage is not null);
        Assert.Null(FullScreenError.CurrentMessage);
    }

    /// <summary>Waits for the creature with which the menus greet a new player, and answers with its number.</summary>
    public int MeetFirstCreature()
    {
        PlayUntil(static () => Service.Get<UIPanelService>()
            .GetPanel<PNL_KavomariCreation>().korvuAppreance is { HasCreature: true });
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
        var clock = Stopwatch.StartNew();
        for (var frames = 0; !isDone(); frames++)
        {
            Assert.True(clock.Elapsed < Patience || frames < PatientFrames,
                $"The game waits forever in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "its start")}.");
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

    /// <summary>
    /// Gives the player's creature a deck, and puts the news away that lie over the menu on the first day.
    /// </summary>
    public void EnterMenu()
    {
        var panels = Service.Get<UIPanelService>();
        var news = panels.GetPanel(Hub_UIPanelIds.CommunityMessagePopup);
        // When the loading screen goes, the menu hides whatever else is there.
        PlayUntil(() => news.Object.IsActive && !panels.PanelIsActive(Framework_UIPanelIds.Loading));
        var korvu = KorvuService.instance.GetFullKorvuInventoryItemList()[0].playfabData.kavomariID;
        Assert.True(Play(CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(
            korvu, addCards: true))));
        news.Locked = false;
        news.UI_ClosePopup_Cancel();
        PlayUntil(() => !news.Object.IsActive);
    }

    public void Dispose()
    {
        World.Dispose();
        ownServer?.Dispose();
    }

    static async Task RecruitAsync(string address, string device)
    {
        using var line = new BackendConnection(address);
        await line.CallAsync(new SignInWithDevice(device, CreateAccount: true));
        await line.CreateFirstCreatureAsync();
    }
}
