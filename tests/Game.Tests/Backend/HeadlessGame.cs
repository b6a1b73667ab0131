using System.Diagnostics;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Startup;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;

namespace Korvu.Game.Tests.Backend;

public sealed class HeadlessGame : IDisposable
{
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(60);

    /// <summary>A test fails only after the Timeout and this many frames, because a busy machine is slow.</summary>
    const int MinFramesBeforeTimeout = 6000;

    const float FramesPerSecond = 100;

    /// <param name="deviceFolder">Games with the same folder share a player. If null, the player is new.</param>
    public HeadlessGame(
        TemporaryServer server, string? deviceFolder = null, bool waitForStart = true, bool playerHasKorvu = false)
    {
        World = new World(deviceFolder is null ? null : Path.Combine(deviceFolder, "preferences.json"));
        if (playerHasKorvu)
            Task.Run(() => CreatePlayerAsync(server.Address, "Standalone-" + World.DeviceIdentity.UniqueIdentifier))
                .Wait();
        LocalisationSetup.ConnectTextsTo(World);
        GameStarter.Start(World, Task.FromResult(server.Address));
        if (waitForStart)
            WaitForStart();
    }

    public World World { get; }

    /// <summary>
    /// Makes asynchronous methods continue on the game's thread after an `await`. Call this before a test starts an
    /// asynchronous method of the game, or that method could wait forever.
    /// </summary>
    public void UseGameSynchronizationContext() => World.RunFrame(0);

    public void WaitForStart()
    {
        PlayUntil(() => GameFrameworkBootstrapper.FrameworkInitialised || FullScreenError.CurrentMessage is not null);
        Assert.Null(FullScreenError.CurrentMessage);
    }

    /// <returns>The id of the new Korvu.</returns>
    public int WaitForKorvuCreationScreen()
    {
        PlayUntil(static () => Service.Get<UIPanelService>()
            .GetPanel<PNL_KavomariCreation>().korvuAppreance is { HasKorvu: true });
        return KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Keys.Single();
    }

    public void FlipAndCloseRewards()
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

    public void PlayUntil(Func<bool> isDone, float speed = 1)
    {
        var clock = Stopwatch.StartNew();
        for (var frameCount = 0; !isDone(); frameCount++)
        {
            Assert.True(clock.Elapsed < Timeout || frameCount < MinFramesBeforeTimeout,
                $"Timeout in {(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "its start")}.");
            World.RunFrame(speed / FramesPerSecond);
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

    public void WaitForMainMenu()
    {
        var panels = Service.Get<UIPanelService>();
        var communityMessage = panels.GetPanel(Hub_UIPanelIds.CommunityMessagePopup);
        // While the loading screen is visible, the menu may still hide the message.
        PlayUntil(() => communityMessage.Object.IsActive && !panels.PanelIsActive(Framework_UIPanelIds.Loading));
        communityMessage.Locked = false;
        communityMessage.UI_ClosePopup_Cancel();
        PlayUntil(() => !communityMessage.Object.IsActive && CardService.instance.userDecks.Count > 0);
    }

    public void Dispose() => World.Dispose();

    static async Task CreatePlayerAsync(string address, string deviceId)
    {
        using var connection = new BackendConnection(address);
        await connection.CallAsync(new SignInWithDevice(deviceId, CreateAccount: true));
        await connection.CreateKorvuAsync();
    }
}
