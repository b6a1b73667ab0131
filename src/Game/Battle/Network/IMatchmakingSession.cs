namespace Korvu.Game.Battle.Network;

/// <summary>Finds or creates the room for a single match, and waits for the opponent.</summary>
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

    bool BothClientsInMatch { get; }

    /// <summary>Whether the battle screen opens when the match starts.</summary>
    bool AllowAutomaticFSMTransition { set; }

    void StartSession();

    void CancelSession();
}
