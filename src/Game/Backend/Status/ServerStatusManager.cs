using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell;
using static Korvu.Game.Backend.NoInternetHandler;

namespace Korvu.Game.Backend;

/// <summary>
/// Regularly checks the connection, the version and the maintenance mode. If the game cannot be played, a lock screen
/// covers it.
/// </summary>
public sealed class ServerStatusManager : Component
{
    const double InternetCheckPause = 5;
    const double PopupTime = 0.5;

    /// <summary>In seconds of real time, because the game's time stands still while the game is locked.</summary>
    const double LockedCheckPause = 30;

    ServerStatusSettingsData serverStatusSettings = new();
    GameStatusPopupType? shownPopup;
    bool isReconnecting;
    int lostConnectionCount;
    bool maintenanceWarningPopupShown;
    bool maintenanceWarningPopupShown15min;
    bool devBypassEnabled;
    float? previousSoundLevel;

    /// <summary>
    /// Whether the first version is at least as new as the second one. Only compares the numbers that both have.
    /// </summary>
    public static bool IsVersionCurrentOrNewer(string _a, string _b)
    {
        foreach (var (a, b) in _a.Split('.').Zip(_b.Split('.')))
            if (int.TryParse(a, out var mine) && int.TryParse(b, out var other) && mine != other)
                return mine > other;
        return true;
    }

    public async Task UpdateStatus(ServerStatusData _serverStatus)
    {
        await NoInternetStatus();
        await NewUpdateStatus(_serverStatus);
        await MaintenanceModeStatus(_serverStatus);
    }

    /// <summary>Starts the regular checks. The first one runs after the usual interval.</summary>
    public async Task StartStatusCheckLoop(ServerStatusSettingsData _serverStatusSettings)
    {
        serverStatusSettings = _serverStatusSettings;
        StartRoutine(InternetStatusLoop());
        while (serverStatusSettings.StatusCheckEnabled && this.IsAlive())
        {
            await World.Current.MainThread.DelayInGame(serverStatusSettings.MinBetweenUpdates * 60);
            if (await FetchServerStatus() is { } status)
                await UpdateStatus(status);
        }
    }

    /// <summary>Checks the connection once.</summary>
    public async Task NoInternetStatus()
    {
        if (shownPopup is GameStatusPopupType.MaintainceMode or GameStatusPopupType.NewUpdateAvailable)
            return;
        var result = await CheckInternetConnection();
        if (result != NoInternetResult.Connected)
        {
            lostConnectionCount++;
            await ShowNoInternet(result);
        }
        else if (shownPopup == GameStatusPopupType.NoInternet && !isReconnecting)
        {
            isReconnecting = true;
            // The result of unanswered calls is unknown, so all data is read again. If the connection is lost again
            // meanwhile, the next check repeats this.
            var countBefore = lostConnectionCount;
            if (await ServerService.RefreshPlayer() && lostConnectionCount == countBefore)
                await ReturnFromNoInternet();
            isReconnecting = false;
        }
    }

    public async Task NewUpdateStatus(ServerStatusData _serverStatus)
    {
        if (shownPopup is null && IsTooOld(_serverStatus))
            await LockGame(GameStatusPopupType.NewUpdateAvailable, _serverStatus, IsTooOld);
    }

    public async Task MaintenanceModeStatus(ServerStatusData _serverStatus)
    {
        if (shownPopup is not null || !_serverStatus.MaintenanceModeEnabled)
            return;
        var left = _serverStatus.StartTime - ServerService.Now;
        if (IsInMaintenance(_serverStatus))
            await LockGame(GameStatusPopupType.MaintainceMode, _serverStatus, IsInMaintenance);
        else if (left < TimeSpan.FromHours(1) && !maintenanceWarningPopupShown)
        {
            maintenanceWarningPopupShown = true;
            await WarnOfMaintenance(_serverStatus);
        }
        else if (left < TimeSpan.FromMinutes(15) && !maintenanceWarningPopupShown15min)
        {
            maintenanceWarningPopupShown15min = true;
            await WarnOfMaintenance(_serverStatus);
        }
    }

    static bool IsTooOld(ServerStatusData status) =>
        !IsVersionCurrentOrNewer(CurrentBundleVersion.Version, status.CurrentVersion);

    static bool IsInMaintenance(ServerStatusData status) =>
        status.MaintenanceModeEnabled && status.StartTime <= ServerService.Now;

    static async Task<ServerStatusData?> FetchServerStatus()
    {
        try
        {
            var data = await PlayFabServerAdapter.CallAsync(
                new GetTitleData([TitleDataKeys.ServiceStatusData]), _logError: false);
            return data.TryGetValue(TitleDataKeys.ServiceStatusData, out var text)
                ? GameFunction.Read<ServerStatusData>(text) : null;
        }
        catch (PlayFabAPIException)
        {
            // Another check reports a lost connection.
            return null;
        }
    }

    IEnumerator InternetStatusLoop()
    {
        while (serverStatusSettings.StatusCheckEnabled)
        {
            yield return Wait.Seconds(InternetCheckPause);
            NoInternetStatus().Forget();
        }
    }

    async Task ShowNoInternet(NoInternetResult result)
    {
        var screens = await GetScreens();
        // The first check may have failed only because the game was still starting.
        if (result == NoInternetResult.RestartRequired
            && await CheckInternetConnection() == NoInternetResult.Connected)
            return;
        if (shownPopup is null)
            await ShowLockScreen(screens, GameStatusPopupType.NoInternet);
        if (result == NoInternetResult.ReturnToMenuRequired && screens.IsInMatch)
            screens.ReturnToMenus();
    }

    async Task ReturnFromNoInternet()
    {
        var screens = await GetScreens();
        HideLockScreen(screens);
        screens.StopWaiting();
        if (screens.IsInMatch)
            screens.EndLostMatch();
        else if (korvuCreationFlowInterupted)
        {
            KorvuCreationFlowInterrupt();
            korvuCreationFlowInterupted = false;
            screens.ReturnToMenus();
        }
    }

    /// <summary>Locks the game until the reason no longer exists or a developer has entered the key.</summary>
    async Task LockGame(GameStatusPopupType reason, ServerStatusData status, Func<ServerStatusData, bool> isLocked)
    {
        var screens = await GetScreens();
        if (devBypassEnabled)
            return;
        screens.DescribeMaintenance(status, () => devBypassEnabled = true);
        await ShowLockScreen(screens, reason);
        Time.Scale = 0;
        for (var nextCheck = Time.RealNow + LockedCheckPause; !devBypassEnabled;)
        {
            await World.MainThread.NextFrame();
            if (Time.RealNow < nextCheck)
                continue;
            if (await FetchServerStatus() is { } currentStatus && !isLocked(currentStatus))
                break;
            nextCheck = Time.RealNow + LockedCheckPause;
        }
        Time.Scale = 1;
        HideLockScreen(screens);
    }

    async Task WarnOfMaintenance(ServerStatusData status)
    {
        var screens = await GetScreens();
        if (!devBypassEnabled)
            screens.WarnOfMaintenance(status);
    }

    /// <summary>
    /// Shows the lock screen. The sound is switched off a moment later, so that the popup can be heard.
    /// </summary>
    async Task ShowLockScreen(IStatusScreens screens, GameStatusPopupType reason)
    {
        shownPopup = reason;
        screens.ShowLockScreen(reason);
        await World.Current.MainThread.DelayInGame(PopupTime);
        if (shownPopup == reason)
            Mute();
    }

    void HideLockScreen(IStatusScreens screens)
    {
        shownPopup = null;
        screens.HideLockScreen();
        Unmute();
    }

    void Mute()
    {
        previousSoundLevel ??= World.Audio.Volume;
        World.Audio.Volume = 0;
    }

    void Unmute()
    {
        World.Audio.Volume = previousSoundLevel ?? World.Audio.Volume;
        previousSoundLevel = null;
    }

    static async Task<IStatusScreens> GetScreens()
    {
        await GameFrameworkBootstrapper.Initialised;
        return Service.Get<IStatusScreens>();
    }
}
