/*
 * Keeps the friend and block lists in step with the server. SyncSocials reads both lists and
 * ResetLists starts it for a new user, while the automatic timer refreshes friends only. The timer
 * and the player's own refreshes pass the canSync gate, which combines lastSync and
 * syncingBlocked; SyncSocials and direct calls of RefreshFriendsList skip it. Reads run through
 * changeTracker, which also tracks the requests that change the lists.
 */
using Korvu.Server.PlayFab;

namespace Korvu.Game.PlayerData;

public sealed partial class SocialsService
{
    const double autoSyncRefreshInterval = 60;
    const double syncCooldown = 5;

    /// <summary>Prevents an outdated answer from restoring a friend whom the player has just removed.</summary>
    readonly DataChangeTracker changeTracker = new();

    double lastSync = double.NegativeInfinity;
    bool syncingBlocked;
    Routine? deferredRefresh;
    Routine? autoSync;

    /// <summary>
    /// After a sync at second 100 this stays false until 105. The initial negative infinity lets
    /// the first sync through at once.
    /// </summary>
    bool canSync => !syncingBlocked && Time.Now >= lastSync + syncCooldown;

    public void SyncSocials()
    {
        Sync().Forget();

        async Task Sync()
        {
            // Stamped before the first await, so gated refreshes are already held back while the
            // block list is being read.
            lastSync = Time.Now;
            await ReadBlockList();
            await RefreshFriendsList();
            OnSync?.Invoke();
        }
    }

    void ResetLists(User player)
    {
        (FriendsList, BlockList, RecentUsersList) = (player.Friends, new BlockedUsers(), new RecentUsers());
        SyncSocials();
    }

    public async Task RefreshFriendsList()
    {
        lastSync = Time.Now;
        await ShowServerBusyDuring(() => RepeatWhileOutdated(static () => ServerService.User.UpdateFriends()));
        FriendsList = ServerService.User.Friends;
        OnRefreshFriendsList?.Invoke();
    }

    /// <summary>If the friend list cannot be updated yet, it is updated later.</summary>
    public void TryRefreshFriendsList()
    {
        // A null or finished routine fails the IsDone pattern, so at most one refresh waits here,
        // however often this is called.
        if (canSync)
            RefreshFriendsList().Forget();
        else if (deferredRefresh is not { IsDone: false })
            deferredRefresh = StartRoutine(FriendSyncQueue());
    }

    /// <summary>
    /// Unlike TryRefreshFriendsList, a request that comes too early is dropped, not queued.
    /// </summary>
    public void UserTriggeredRefreshFriendsList()
    {
        if (canSync)
            RefreshFriendsList().Forget();
    }

    public void RefreshBlockedList()
    {
        Refresh().Forget();

        async Task Refresh()
        {
            await ReadBlockList();
            Log.Info("Blocked List Refreshed");
        }
    }

    public void StartAutoSyncing()
    {
        if (autoSync is not { IsDone: false })
            autoSync = StartRoutine(AutoSyncTimer());
    }

    public void StopAutoSyncing() => autoSync?.Stop();

    public void BlockSocialsSync() => syncingBlocked = true;

    public void UnblockSocialsSync() => syncingBlocked = false;

    async Task ReadBlockList()
    {
        await RepeatWhileOutdated(static () => ServerService.User.FetchBlockedList());
        // Keeps the current list if the server data has none, so BlockList does not become null
        // here.
        BlockList = ServerService.User.blockedUsers ?? BlockList;
        OnRefreshBlockedList?.Invoke();
    }

    Task<bool> RepeatWhileOutdated(Func<Task> read) => changeTracker.ReadLatest(async () =>
    {
        await read();
        return true;
    });

    IEnumerator FriendSyncQueue()
    {
        while (!canSync)
            yield return null;
        RefreshFriendsList().Forget();
    }

    IEnumerator AutoSyncTimer()
    {
        while (true)
        {
            TryRefreshFriendsList();
            yield return Wait.Seconds(autoSyncRefreshInterval);
        }
    }
}
