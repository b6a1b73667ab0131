using System.Diagnostics;
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Tells the player whose connection is lost, for as long as the match waits for it.</summary>
public sealed class LineWatch : Component
{
    /// <summary>Shorter interruptions are not worth a message.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    /// <summary>A device that was offline for too long leaves the match only after it has reconnected.</summary>
    static readonly TimeSpan TimeToLeaveAfterReconnecting = TimeSpan.FromSeconds(15);

    long? lastOpponentSilence;

    public BrokenLine Broken { get; private set; }

    /// <summary>Whether an opponent who has just left has done so because his connection was lost.</summary>
    public bool HasOpponentLostConnection => lastOpponentSilence is { } start
        && Stopwatch.GetElapsedTime(start) < TimeToLeaveAfterReconnecting;

    static RealtimeClient Client => NetworkingService.Client;

    static RoomPlayer? Opponent =>
        Client.Room is { } room ? Array.Find(room.Players, static player => player != Client.LocalPlayer) : null;

    protected override void Update()
    {
        SetBroken(Client.Silence > Patience ? BrokenLine.Own
            : Opponent is not { } opponent ? BrokenLine.None
            : Client.IsSilent(opponent) ? BrokenLine.Opponents
            : opponent.KeepsWaiting ? BrokenLine.Delay
            : BrokenLine.None);
        if (Broken == BrokenLine.Opponents)
            lastOpponentSilence = Stopwatch.GetTimestamp();
    }

    protected override void OnDestroy() => SetBroken(BrokenLine.None);

    void SetBroken(BrokenLine broken)
    {
        if (broken == Broken)
            return;
        Broken = broken;
        GameplayService.Panels.UpdateConnectionNotice(broken);
    }
}
