namespace Korvu.Game.Battle.Network;

/// <summary>One attempt to get into a match.</summary>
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

    /// <summary>Both devices have loaded the match.</summary>
    bool BothClientsInMatch { get; }

    /// <summary>Whether the match begins on the screen by itself.</summary>
    bool AllowAutomaticFSMTransition { set; }

    void StartSession();

    void CancelSession();
}
