using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell;
using static Korvu.Game.Backend.NoInternetHandler;

namespace Korvu.Game.Backend;

/// <summary>Locks the game while the server is in maintenance or not reachable, or the game is too old.</summary>
public sealed class ServerStatusManager : Component
{
    const double InternetCheckInterval = 5;
    const double CheckIntervalWhileLocked = 30;
    const double MuteDelay = 0.5;

    ServerStatusSettingsData serverStatusSettings = new();
    GameStatusPopupType? lockReason;
    bool isReconnecting;
    int failedCheckCount;
    bool maintenanceWarningPopupShown;
    bool maintenanceWarningPopupShown15min;
    bool devBypassEnabled;
    float? previousSoundLevel;

    public static bool IsVersionCurrentOrNewer(string _a, string _b)
    {
        foreach (var (a, b) in _a.Split('.').Zip(_b.Split('.')))
            if (int.TryParse(a, out var numberA) && int.TryParse(b, out var numberB) && numberA != numberB)
                return numberA > numberB;
        return true;
    }

    public async Task UpdateStatus(ServerStatusData _serverStatus)
    {
        await NoInternetStatus();
        await NewUpdateStatus(_serverStatus);
        await MaintenanceModeStatus(_serverStatus);
    }

    public async Task StartStatusCheckLoop(ServerStatusSettingsData _serverStatusSettings)
    {
        serverStatusSettings = _serverStatusSettings;
        StartRoutine(InternetStatusLoop());
        while (serverStatusSettings.StatusCheckEnabled && this.IsAlive())
        {
            await World.Current.MainThread.DelayInGameTime(serverStatusSettings.MinBetweenUpdates * 60);
            if (await FetchServerStatus() is { } status)
                await UpdateStatus(status);
        }
    }

    /// <summary>Checks the connection, and locks or unlocks the game.</summary>
    public async Task NoInternetStatus()
    {
        if (lockReason is GameStatusPopupType.MaintenanceMode or GameStatusPopupType.NewUpdateAvailable)
            return;
        var result = await CheckInternetConnection();
        if (result != NoInternetResult.Connected)
        {
            failedCheckCount++;
            await LockWithoutInternet(result);
        }
        else if (lockReason == GameStatusPopupType.NoInternet && !isReconnecting)
        {
            isReconnecting = true;
            var previousFailedCheckCount = failedCheckCount;
            // Calls that the server did not answer may still have changed the player's data.
            if (await ServerService.TryRefreshPlayerData() && failedCheckCount == previousFailedCheckCount)
                await UnlockAfterReconnecting();
            isReconnecting = false;
        }
    }

    public async Task NewUpdateStatus(ServerStatusData _serverStatus)
    {
        if (lockReason is null && IsGameTooOld(_serverStatus))
            await LockGame(GameStatusPopupType.NewUpdateAvailable, _serverStatus, IsGameTooOld);
    }

    public async Task MaintenanceModeStatus(ServerStatusData _serverStatus)
    {
        if (lockReason is not null || !_serverStatus.MaintenanceModeEnabled)
            return;
        var timeUntilStart = _serverStatus.StartTime - ServerService.Now;
        if (IsInMaintenance(_serverStatus))
            await LockGame(GameStatusPopupType.MaintenanceMode, _serverStatus, IsInMaintenance);
        else if (timeUntilStart < TimeSpan.FromHours(1) && !maintenanceWarningPopupShown)
        {
            maintenanceWarningPopupShown = true;
            await WarnOfMaintenance(_serverStatus);
        }
        else if (timeUntilStart < TimeSpan.FromMinutes(15) && !maintenanceWarningPopupShown15min)
        {
            maintenanceWarningPopupShown15min = true;
            await WarnOfMaintenance(_serverStatus);
        }
    }

    static bool IsGameTooOld(ServerStatusData status) =>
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
                ? ServerFunction.Parse<ServerStatusData>(text) : null;
        }
        catch (PlayFabAPIException)
        {
            // NoInternetStatus deals with lost connections.
            return null;
        }
    }

    IEnumerator InternetStatusLoop()
    {
        while (serverStatusSettings.StatusCheckEnabled)
        {
            yield return Wait.Seconds(InternetCheckInterval);
            NoInternetStatus().Forget();
        }
    }

    async Task LockWithoutInternet(NoInternetResult result)
    {
        var screens = await GetScreens();
        // RestartRequired can also mean that the game was still starting. GetScreens has waited for the start, so the
        // connection is checked again.
        if (result == NoInternetResult.RestartRequired
            && await CheckInternetConnection() == NoInternetResult.Connected)
            return;
        if (lockReason is null)
            await ShowLockScreenAndMute(screens, GameStatusPopupType.NoInternet);
        if (result == NoInternetResult.ReturnToMenuRequired && screens.IsInMatch)
            screens.ReturnToMenus();
    }

    async Task UnlockAfterReconnecting()
    {
        var screens = await GetScreens();
        HideLockScreenAndUnmute(screens);
        screens.CloseWaitForServerPopup();
        if (screens.IsInMatch)
            screens.EndInterruptedMatch();
        else if (korvuCreationFlowInterupted)
        {
            KorvuCreationFlowInterrupt();
            korvuCreationFlowInterupted = false;
            screens.ReturnToMenus();
        }
    }

    /// <summary>Completes when the game is unlocked again.</summary>
    async Task LockGame(
        GameStatusPopupType reason, ServerStatusData status, Func<ServerStatusData, bool> mustStayLocked)
    {
        var screens = await GetScreens();
        if (devBypassEnabled)
            return;
        screens.SetLockScreenDetails(status, () => devBypassEnabled = true);
        await ShowLockScreenAndMute(screens, reason);
        Time.Scale = 0;
        for (var nextCheck = Time.UnscaledNow + CheckIntervalWhileLocked; !devBypassEnabled;)
        {
            await World.MainThread.NextFrame();
            if (Time.UnscaledNow < nextCheck)
                continue;
            if (await FetchServerStatus() is { } currentStatus && !mustStayLocked(currentStatus))
                break;
            nextCheck = Time.UnscaledNow + CheckIntervalWhileLocked;
        }
        Time.Scale = 1;
        HideLockScreenAndUnmute(screens);
    }

    async Task WarnOfMaintenance(ServerStatusData status)
    {
        var screens = await GetScreens();
        if (!devBypassEnabled)
            screens.WarnOfMaintenance(status);
    }

    async Task ShowLockScreenAndMute(IStatusScreens screens, GameStatusPopupType reason)
    {
        lockReason = reason;
        screens.ShowLockScreen(reason);
        // The player should still hear the sound of the lock screen.
        await World.Current.MainThread.DelayInGameTime(MuteDelay);
        if (lockReason == reason)
            Mute();
    }

    void HideLockScreenAndUnmute(IStatusScreens screens)
    {
        lockReason = null;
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
