using Korvu.Game.Battle.Match;
using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Game.Battle.Network;

/// <summary>
/// Gets the player into a match. A search begins among equals, widens the longer it takes, and in the end offers the computer.
/// </summary>
[DependsOn(typeof(NetworkingService), typeof(ServerService))]
public sealed partial class MatchmakingService : Component, IServiceStandard
{
    const string RANK_KEY = "C0", LEVEL_KEY = "C1";
    const int MIN_RANK = 0, MAX_RANK = 207, MIN_LEVEL = 1, MAX_LEVEL = 50;
    const float EXPAND_TIME_OFFSET = 5, RetryTime = 0.1f;

    public static Action<MatchmakingService>? OnMatchmakingInitialised;

    public SO_MatchMaking_GSImporter matchMakingSettings = GameTables.Shipped.Matchmaking;

    IMatchmakingSession? currentSession;
    SO_MatchMaking_GSImporterLocalData? settingsData;
    GameBusyToken? busyToken;
    Routine? search;
    Routine? widening;
    Routine? prompt;

    /// <summary>How many times the search has been widened.</summary>
    int expandedCount;

    bool verseAIPromptShown;
    string previousSQLFilter = "";

    /// <summary>The kind of the present or the last search.</summary>
    public GameModeType MatchType { get; private set; } = GameModeType.Uninitialised;

    public bool InGame => currentSession is { InGame: true };

    /// <summary>Whether the player could take a challenge now.</summary>
    public bool IsMatchmakingAvailable => currentSession is not { SessionStarted: true };

    static NetworkingService networkingService => NetworkingService.instance!;

    static RealtimeClient client => NetworkingService.Client;

    static IMatchPanels Panels => GameplayService.Panels;

    public void InitEssentials()
    {
        client.NickName = GameplayService.Account.DisplayName;
        networkingService.OnGameFinished += CloseCurrentSession;
        OnMatchmakingInitialised?.Invoke(this);
    }

    public void InitFinal() { }

    public IMatchmakingSession? GetCurrentSession() => currentSession;

    public void JoinRandomMatch(GameModeType _type)
    {
        // Whoever asks twice gets one match, not two.
        CloseCurrentSession();
        switch (_type)
        {
            case GameModeType.Practice: JoinPracticeMatch(); break;
            case GameModeType.Unranked: JoinUnrankedMatch(""); break;
            case GameModeType.Ranked: JoinRankedMatch(""); break;
        }
    }

    /// <summary>Against the master whom the player has chosen.</summary>
    public void JoinPracticeMatch()
    {
        StopSearching();
        search = StartRoutine(Practice());
    }

    public void JoinUnrankedMatch(string _sqlFilterOveride) => Search(GameModeType.Unranked, _sqlFilterOveride, isNew: _sqlFilterOveride.Length == 0);

    public void JoinRankedMatch(string _sqlFilterOveride) => Search(GameModeType.Ranked, _sqlFilterOveride, isNew: _sqlFilterOveride.Length == 0);

    /// <summary>Opens the room to which a friend is being invited.</summary>
    public PrivateMatchmakingSession CreatePrivateMatch(MatchmakingRoom _room, string invitee)
    {
        MatchType = GameModeType.Private;
        ResetRuntimeSettings();
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(
            _room, new EnterRoomParams(Lobbies.Private, new RoomOptions { IsVisible = false }), invitee);
        Adopt(session);
        Panels.BindOutgoingChallenge(session);
        session.StartSession();
        // The menu asks nothing of whoever is on the way to a match.
        Panels.ShowMainMenu();
        Panels.ShowOutgoingChallenge();
        return session;
    }

    /// <param name="refusal">What to tell the player, where the server has refused the challenge for a reason.</param>
    public void PrivateMatchInviteResponse(bool successful, LocID? refusal = null) =>
        (currentSession as PrivateMatchmakingSession)?.InviteSent(successful, refusal);

    /// <summary>Enters the room to which a friend has invited.</summary>
    public PrivateMatchmakingSession JoinPrivateMatch(MatchmakingRoom _room)
    {
        MatchType = GameModeType.Private;
        ResetRuntimeSettings();
        var session = PrivateMatchmakingSession.JoinPrivateMatch(_room);
        Adopt(session);
        Panels.BindIncomingChallenge(session);
        session.MatchJoinedSuccessfull += () =>
        {
            Panels.ShowNavBar();
            Panels.ShowMainMenu();
            Panels.ShowIncomingChallenge();
        };
        session.StartSession();
        return session;
    }

    public OfflineMatchmakingSession CreateFTUEMatch()
    {
        var session = OfflineMatchmakingSession.StartNewMatchmakingSession();
        session.AllowAutomaticFSMTransition = false;
        Adopt(session);
        return session;
    }

    public void CancelMatchMaking()
    {
        StopSearching();
        CloseCurrentSession();
        client.Connect();
    }

    IEnumerator Practice()
    {
        yield return ForceMasterServer();
        MatchType = GameModeType.Practice;
        ResetRuntimeSettings();
        var session = OfflineMatchmakingSession.StartNewMatchmakingSession();
        Adopt(session);
        Panels.ShowSearch(session, isNew: true);
    }

    void Adopt(IMatchmakingSession session)
    {
        currentSession = session;
        session.OnSessionStopped += () =>
        {
            // An old session may end when there is a new one already.
            if (currentSession == session)
                currentSession = null;
        };
        session.OnMatchJoined += JoinedMatchCallback;
    }

    void JoinedMatchCallback()
    {
        StopWidening();
        StopPrompt();
        ReleaseBusyToken();
        KorvuLog.Log($"[MatchMaking] {MatchType} Match Joined", KorvuLog.TextColour.green);
    }

    void CloseCurrentSession() => currentSession?.CancelSession();

    void StopSearching()
    {
        search?.Stop();
        StopWidening();
        StopPrompt();
        ReleaseBusyToken();
    }

    static IEnumerator WaitForPhotonReady()
    {
        while (!NetworkingService.IsConnected)
            yield return Wait.Seconds(RetryTime);
    }

    static IEnumerator ForceMasterServer()
    {
        yield return WaitForPhotonReady();
        client.LeaveRoom();
        while (client.Server != ServerConnection.MasterServer)
            yield return Wait.Seconds(RetryTime);
    }
}
