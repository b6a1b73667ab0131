using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Backend;

/// <summary>Decides whether the game is still connected, and what has to be done if it is not.</summary>
public static class NoInternetHandler
{
    const int MaxQueueLength = 5;
    const int MinQueueLengthToCompareTimes = 4;
    const double StartTimeoutSeconds = 11;
    const int SilenceTimeoutMilliseconds = 15_000;

    // Each check adds the time of the server's last answer. Equal times mean that no new answer has arrived.
    static readonly Queue<int> lastPhotonACKTimeQueue = new();
    static bool serverCallFailed;

    public enum NoInternetResult
    {
        Connected = 0,
        AwaitInternet = 1,

        /// <summary>The game has not connected since it was started.</summary>
        RestartRequired = 2,

        /// <summary>The server has not answered a call, so the result of that call is unknown.</summary>
        ReturnToMenuRequired = 3,
    }

    public static bool enableDebug { get; set; }

    public static NoInternetResult lastInternetResult { get; private set; } = NoInternetResult.AwaitInternet;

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
        EnqueueACKTime(client.LastPingAnsweredAt);
        LogIfEnabled($"ACK Time {client.LastPingAnsweredAt}");
        // Offline mode counts as connected. So does a client that is reconnecting.
        if (client is not { IsConnected: true, OfflineMode: false })
            return SetResult(NoInternetResult.Connected, "Fake Success (Assuming Offline Mode = true)");
        return ACKTimeQueueHoldsSameValue() && IsServerSilent(client)
            ? SetResult(NoInternetResult.AwaitInternet, "Connection Lost")
            : SetResult(NoInternetResult.Connected, "Connection Successful");
    }

    public static NoInternetResult GetLastInternetResult() => lastInternetResult;

    /// <summary>Must be called whenever the server has not answered.</summary>
    public static void NotifyOfNoInternet() => serverCallFailed = true;

    public static void KorvuCreationFlowInterrupt()
    {
        EventManager.Fire(typeof(NoInternetHandler), new KorvuCreationInterruptedEvent());
        korvuCreationFlowInterupted = true;
    }

    public static async Task AwaitReconnection()
    {
        while (lastInternetResult != NoInternetResult.Connected)
            await World.Current.MainThread.DelayInGameTime(0.5);
    }

    internal static void Reset()
    {
        lastPhotonACKTimeQueue.Clear();
        (serverCallFailed, korvuCreationFlowInterupted, lastInternetResult) =
            (false, false, NoInternetResult.AwaitInternet);
    }

    internal static void EnqueueACKTime(int _timeToCompare)
    {
        if (lastPhotonACKTimeQueue.Count >= MaxQueueLength)
            lastPhotonACKTimeQueue.Dequeue();
        lastPhotonACKTimeQueue.Enqueue(_timeToCompare);
    }

    internal static bool ACKTimeQueueHoldsSameValue() =>
        lastPhotonACKTimeQueue.Count >= MinQueueLengthToCompareTimes && lastPhotonACKTimeQueue.Distinct().Count() == 1;

    static NoInternetResult SetResult(NoInternetResult result, string reason)
    {
        LogIfEnabled(reason);
        return lastInternetResult = result;
    }

    static void LogIfEnabled(string message)
    {
        if (enableDebug)
            KorvuLog.Log("[Internet] " + message, KorvuLog.TextColour.green);
    }

    /// <summary>Measures real time, because tests speed up the game's time, but not the server.</summary>
    static bool IsServerSilent(RealtimeClient client) =>
        System.Environment.TickCount - client.LastPingAnsweredAt > SilenceTimeoutMilliseconds;

    static async Task<bool> WaitForNetworkingService()
    {
        var clock = World.Current.Clock;
        var deadline = clock.Now + StartTimeoutSeconds;
        while (!ServiceProvider.ServiceFullyInitialised<NetworkingService>())
        {
            if (clock.Now >= deadline)
                return false;
            await World.Current.MainThread.NextFrame();
        }
        return true;
    }
}
