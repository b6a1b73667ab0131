namespace Korvu.Game.Battle.Network;

/// <summary>An attempt to join a match.</summary>
public interface IMatchmakingSession
{
    event Action? OnMatchJoined;
    event Action? OnWaitingForPlayers;
    event Action? OnMatchReadyToStart;
    event Action? OnSessionStopped;
    event Action? OnMatchStart;

    bool IsRoomCreater { get; }

    bool SessionStarted { get; }

    bool InGame { get; }

    /// <summary>Whether both devices have loaded the match.</summary>
    bool BothClientsInMatch { get; }

    /// <summary>Whether the battle screen opens automatically.</summary>
    bool AllowAutomaticFSMTransition { set; }

    void StartSession();

    void CancelSession();
}
