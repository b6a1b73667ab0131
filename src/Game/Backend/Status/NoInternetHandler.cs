using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Backend;

/// <summary>Decides whether the game is still connected, and what it must do when it is not.</summary>
public static class NoInternetHandler
{
    const int Samples = 5;
    const int SamplesForVerdict = 4;
    const double StartPatience = 11;

    /// <summary>How long so many samples take in a game that runs no faster than the wires.</summary>
    const int MillisecondsOfSilence = 15_000;

    static readonly Queue<int> lastPhotonACKTimeQueue = new();
    static bool serverCallFailed;

    public enum NoInternetResult
    {
        Connected = 0,
        AwaitInternet = 1,

        /// <summary>The game could not connect when it started.</summary>
        RestartRequired = 2,

        /// <summary>The server did not answer a call, so nobody knows what it did.</summary>
        ReturnToMenuRequired = 3,
    }

    /// <summary>Lets the log tell how each verdict came about.</summary>
    public static bool enableDebug { get; set; }

    public static NoInternetResult lastInternetResult { get; private set; } = NoInternetResult.AwaitInternet;

    /// <summary>A creature is half made: its maker deals with the lost call himself.</summary>
    public static bool korvuCreationFlowInterupted { get; internal set; }

    public static async Task<NoInternetResult> CheckInternetConnection()
    {
        if (!await HasStarted())
            return Judge(NoInternetResult.RestartRequired, "Connection Failed (Restart Required)");
        if (serverCallFailed && !korvuCreationFlowInterupted)
        {
            serverCallFailed = false;
            return Judge(NoInternetResult.ReturnToMenuRequired, "Failed Server Call (Return To Menu Required)");
        }
        var line = NetworkingService.Client;
        EnqueueACKTime(line.LastAnswer);
        Explain($"ACK Time {line.LastAnswer}");
        if (line is not { IsConnected: true, OfflineMode: false })
            return Judge(NoInternetResult.Connected, "Fake Success (Assuming Offline Mode = true)");
        // Samples follow the game's time. A game in a hurry would take a short pause of the line for its end.
        return ACKTimeQueueHoldsSameValue() && IsSilent(line)
            ? Judge(NoInternetResult.AwaitInternet, "Connection Lost")
            : Judge(NoInternetResult.Connected, "Connection Successful");
    }

    public static NoInternetResult GetLastInternetResult() => lastInternetResult;

    /// <summary>Whoever gets no answer from the server says so here.</summary>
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

    /// <summary>Forgets an earlier game of this process.</summary>
    internal static void Reset()
    {
        lastPhotonACKTimeQueue.Clear();
        (serverCallFailed, korvuCreationFlowInterupted, lastInternetResult) =
            (false, false, NoInternetResult.AwaitInternet);
    }

    internal static void EnqueueACKTime(int _timeToCompare)
    {
        if (lastPhotonACKTimeQueue.Count >= Samples)
            lastPhotonACKTimeQueue.Dequeue();
        lastPhotonACKTimeQueue.Enqueue(_timeToCompare);
    }

    internal static bool ACKTimeQueueHoldsSameValue() =>
        lastPhotonACKTimeQueue.Count >= SamplesForVerdict && lastPhotonACKTimeQueue.Distinct().Count() == 1;

    static NoInternetResult Judge(NoInternetResult verdict, string reason)
    {
        Explain(reason);
        return lastInternetResult = verdict;
    }

    static void Explain(string reason)
    {
        if (enableDebug)
            KorvuLog.Log("[Internet] " + reason, KorvuLog.TextColour.green);
    }

    static bool IsSilent(RealtimeClient line) => System.Environment.TickCount - line.LastAnswer > MillisecondsOfSilence;

    static async Task<bool> HasStarted()
    {
        var clock = World.Current.Clock;
        for (var end = clock.Now + StartPatience; !ServiceProvider.ServiceFullyInitialised<NetworkingService>();)
        {
            if (clock.Now >= end)
                return false;
            await World.Current.MainThread.NextFrame();
        }
        return true;
    }
}
