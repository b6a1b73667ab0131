using System.Diagnostics;
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Shows the player why the match has to wait.</summary>
public sealed class ConnectionMonitor : Component
{
    /// <summary>Shorter interruptions are not shown.</summary>
    static readonly TimeSpan MinInterruption = TimeSpan.FromSeconds(4);

    /// <summary>
    /// A device that was offline for too long only leaves the match after it has reconnected. This can take some time.
    /// </summary>
    static readonly TimeSpan MaxLeavingTime = TimeSpan.FromSeconds(15);

    long? lastOpponentSilence;

    public ConnectionProblem Problem { get; private set; }

    /// <summary>Whether an opponent who has just left had lost the connection before.</summary>
    public bool HasOpponentLostConnection => lastOpponentSilence is { } start
        && Stopwatch.GetElapsedTime(start) < MaxLeavingTime;

    static RealtimeClient Client => NetworkingService.Client;

    static RoomPlayer? Opponent =>
        Client.Room is { } room ? Array.Find(room.Players, static player => player != Client.LocalPlayer) : null;

    protected override void Update()
    {
        SetProblem(Client.Silence > MinInterruption ? ConnectionProblem.Own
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
