using System.Diagnostics;
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Tells the player when the match has to wait for a lost connection or an inactive opponent.</summary>
public sealed class ConnectionMonitor : Component
{
    /// <summary>Shorter interruptions are not shown.</summary>
    static readonly TimeSpan MinInterruption = TimeSpan.FromSeconds(4);

    /// <summary>
    /// After a long interruption, the opponent's device reconnects and then leaves the match within this time.
    /// </summary>
    static readonly TimeSpan MaxLeavingTime = TimeSpan.FromSeconds(15);

    long? lastOpponentSilence;

    public ConnectionProblem Problem { get; private set; }

    public bool WasOpponentRecentlySilent => lastOpponentSilence is { } timestamp
        && Stopwatch.GetElapsedTime(timestamp) < MaxLeavingTime;

    static RealtimeClient Client => NetworkingService.Client;

    static RoomPlayer? Opponent =>
        Client.Room is { } room ? Array.Find(room.Players, static player => player != Client.LocalPlayer) : null;

    protected override void Update()
    {
        SetProblem(Client.TimeSinceServerAnswer > MinInterruption ? ConnectionProblem.OwnConnection
            : Opponent is not { } opponent ? ConnectionProblem.None
            : Client.IsSilent(opponent) ? ConnectionProblem.Opponent
            : opponent.KeepsWaiting ? ConnectionProblem.InactiveOpponent
            : ConnectionProblem.None);
        if (Problem == ConnectionProblem.Opponent)
            lastOpponentSilence = Stopwatch.GetTimestamp();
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
