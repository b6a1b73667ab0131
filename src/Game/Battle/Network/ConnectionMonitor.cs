/*
 * Each Update picks one reason for waiting and hands it to SetProblem, which stores it and tells
 * the panels only when it has changed. Silence of the opponent also leaves a timestamp, on which
 * WasOpponentRecentlySilent relies. Destroying the component takes the notice away.
 */
using System.Diagnostics;
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Tells the player when the match has to wait for a lost connection or an inactive opponent.</summary>
public sealed class ConnectionMonitor : Component
{
    static readonly TimeSpan InterruptionNoticeDelay = TimeSpan.FromSeconds(4);
    static readonly TimeSpan RecentSilenceMaxAge = TimeSpan.FromSeconds(15);

    long? lastSilenceTimestamp;

    public ConnectionProblem Problem { get; private set; }

    public bool WasOpponentRecentlySilent => lastSilenceTimestamp is { } timestamp
        && Stopwatch.GetElapsedTime(timestamp) < RecentSilenceMaxAge;

    static RealtimeClient Client => NetworkingService.Client;

    static RoomPlayer? Opponent =>
        Client.Room is { } room ? Array.Find(room.Players, static player => player != Client.LocalPlayer) : null;

    protected override void Update()
    {
        // The first condition that holds wins: after 5 seconds without a server answer, the result
        // is OwnConnection even if the opponent seems silent too.
        SetProblem(Client.TimeSinceServerAnswer > InterruptionNoticeDelay ? ConnectionProblem.OwnConnection
            : Opponent is not { } opponent ? ConnectionProblem.None
            : Client.SeemsSilent(opponent) ? ConnectionProblem.Opponent
            : opponent.KeepsWaiting ? ConnectionProblem.InactiveOpponent
            : ConnectionProblem.None);
        // Renewed on each update while the silence lasts, so the 15 seconds count from its end.
        if (Problem == ConnectionProblem.Opponent)
            lastSilenceTimestamp = Stopwatch.GetTimestamp();
    }

    protected override void OnDestroy() => SetProblem(ConnectionProblem.None);

    void SetProblem(ConnectionProblem problem)
    {
        if (problem == Problem)
            return;
        Problem = problem;
        GameplayService.Panels.UpdateConnectionNotice(problem);
    }
}
