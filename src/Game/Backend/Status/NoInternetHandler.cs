using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Backend;

/// <summary>Decides whether the game is still connected, and what has to be done if it is not.</summary>
public static class NoInternetHandler
{
    const int MaxComparedTimes = 5;
    const int MinComparedTimes = 4;
    const double StartTimeout = 11;

    /// <summary>In milliseconds of real time.</summary>
    const int SilenceTimeout = 15_000;

    // Each check adds the time of the server's last answer. If all times are equal, the server has stopped answering.
    static readonly Queue<int> lastPhotonACKTimeQueue = new();
    static bool serverCallFailed;

    public enum NoInternetResult
    {
        Connected = 0,
        AwaitInternet = 1,

        /// <summary>The game could not connect at the start.</summary>
        RestartRequired = 2,

        /// <summary>A call has not been answered, so its result is unknown.</summary>
        ReturnToMenuRequired = 3,
    }

    /// <summary>Whether the reason for each result is logged.</summary>
    public static bool enableDebug { get; set; }

    public static NoInternetResult lastInternetResult { get; private set; } = NoInternetResult.AwaitInternet;

    /// <summary>
    /// Whether a call has failed while the player was creating a creature. The creation screen handles this error
    /// itself.
    /// </summary>
    public static bool korvuCreationFlowInterupted { get; internal set; }

    public static async Task<NoInternetResult> CheckInternetConnection()
    {
        if (!await WaitForNetworkingService())
            return SetResult(NoInternetResult.RestartRequired, "Connection Failed (Restart Required)");
        if (serverCallFailed && !korvuCreationFlowInterupted)
        {
            serverCallFailed = false;
            return SetResult(NoInternetResult.ReturnToMenuRequired, "Failed Server Call (Return To Menu Required)");
        }
        var client = NetworkingService.Client;
        EnqueueACKTime(client.LastPingTime);
        LogReason($"ACK Time {client.LastPingTime}");
        if (client is not { IsConnected: true, OfflineMode: false })
            return SetResult(NoInternetResult.Connected, "Fake Success (Assuming Offline Mode = true)");
        // In tests, the game's time can run faster than real time, so the silence is also measured in real time.
        return ACKTimeQueueHoldsSameValue() && IsServerSilent(client)
            ? SetResult(NoInternetResult.AwaitInternet, "Connection Lost")
            : SetResult(NoInternetResult.Connected, "Connection Successful");
    }

    public static NoInternetResult GetLastInternetResult() => lastInternetResult;

    /// <summary>Must be called whenever the server has not answered.</summary>
    public static void NotifyOfNoInternet() => serverCallFailed = true;

    public static void KorvuCreationFlowInterrupt()
    {
        EventManager.Fire(typeof(NoInternetHandler), new MenuMustReloadEvent());
        korvuCreationFlowInterupted = true;
    }

    public static async Task AwaitReconnection()
    {
        while (lastInternetResult != NoInternetResult.Connected)
            await World.Current.MainThread.DelayInGame(0.5);
    }

    /// <summary>Forgets the previous connection when the game starts again in the same process.</summary>
    internal static void Reset()
    {
        lastPhotonACKTimeQueue.Clear();
        (serverCallFailed, korvuCreationFlowInterupted, lastInternetResult) =
            (false, false, NoInternetResult.AwaitInternet);
    }

    internal static void EnqueueACKTime(int _timeToCompare)
    {
        if (lastPhotonACKTimeQueue.Count >= MaxComparedTimes)
            lastPhotonACKTimeQueue.Dequeue();
        lastPhotonACKTimeQueue.Enqueue(_timeToCompare);
    }

    internal static bool ACKTimeQueueHoldsSameValue() =>
        lastPhotonACKTimeQueue.Count >= MinComparedTimes && lastPhotonACKTimeQueue.Distinct().Count() == 1;

    static NoInternetResult SetResult(NoInternetResult result, string reason)
    {
        LogReason(reason);
        return lastInternetResult = result;
    }

    static void LogReason(string reason)
    {
        if (enableDebug)
            KorvuLog.Log("[Internet] " + reason, KorvuLog.TextColour.green);
    }

    static bool IsServerSilent(RealtimeClient client) =>
        System.Environment.TickCount - client.LastPingTime > SilenceTimeout;

    static async Task<bool> WaitForNetworkingService()
    {
        var clock = World.Current.Clock;
        for (var end = clock.Now + StartTimeout; !ServiceProvider.ServiceFullyInitialised<NetworkingService>();)
        {
            if (clock.Now >= end)
                return false;
            await World.Current.MainThread.NextFrame();
        }
        return true;
    }
}
