using Korvu.Game.Battle.Match;
using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Game.Battle.Network;

/// <summary>
/// Finds matches. A search starts with opponents of the same strength, accepts larger differences after some time, and
/// finally offers a match against the computer.
/// </summary>
[DependsOn(typeof(NetworkingService), typeof(ServerService))]
public sealed partial class MatchmakingService : Component, IServiceStandard
{
    const string RANK_KEY = "C0", LEVEL_KEY = "C1";
    const int MIN_RANK = 0, MAX_RANK = 207, MIN_LEVEL = 1, MAX_LEVEL = 50;
    const float EXPAND_TIME_OFFSET = 5, PollInterval = 0.1f;

    public static Action<MatchmakingService>? OnMatchmakingInitialised;

    public SO_MatchMaking_GSImporter matchMakingSettings = GameTables.Shipped.Matchmaking;

    IMatchmakingSession? currentSession;
    SO_MatchMaking_GSImporterLocalData? settingsData;
    GameBusyToken? busyToken;
    Routine? search;
    Routine? expansionTimer;
    Routine? aiOffer;

    /// <summary>How often the current search has been expanded to allow larger differences in strength.</summary>
    int expandedCount;

    bool verseAIPromptShown;
    string previousSQLFilter = "";

    /// <summary>The type of the current match or search, or of the last one.</summary>
    public GameModeType MatchType { get; private set; } = GameModeType.Uninitialised;

    public bool InGame => currentSession is { InGame: true };

    /// <summary>Whether the player is neither in a match nor searching for one.</summary>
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
        // An earlier search ends, so that it cannot lead to a second match.
        CloseCurrentSession();
        switch (_type)
        {
            case GameModeType.Practice: JoinPracticeMatch(); break;
            case GameModeType.Unranked: JoinUnrankedMatch(""); break;
            case GameModeType.Ranked: JoinRankedMatch(""); break;
        }
    }

    /// <summary>Starts a match against the computer.</summary>
    public void JoinPracticeMatch()
    {
        StopSearching();
        search = StartRoutine(StartPracticeMatch());
    }

    public void JoinUnrankedMatch(string _sqlFilterOveride) =>
        Search(GameModeType.Unranked, _sqlFilterOveride, isNew: _sqlFilterOveride.Length == 0);

    public void JoinRankedMatch(string _sqlFilterOveride) =>
        Search(GameModeType.Ranked, _sqlFilterOveride, isNew: _sqlFilterOveride.Length == 0);

    /// <summary>Creates a private room for a match with a friend.</summary>
    public PrivateMatchmakingSession CreatePrivateMatch(MatchmakingRoom _room, string invitee)
    {
        MatchType = GameModeType.Private;
        ResetRuntimeSettings();
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(
            _room, new EnterRoomParams(Lobbies.Private, new RoomOptions { IsVisible = false }), invitee);
        UseSession(session);
        Panels.BindOutgoingChallenge(session);
        session.StartSession();
        // Closes all other menus, because their popups must not appear while a match is being prepared.
        Panels.ShowMainMenu();
        Panels.ShowOutgoingChallenge();
        return session;
    }

    /// <summary>Tells the current private match whether the server has accepted the challenge.</summary>
    /// <param name="refusal">The text that tells the player why the friend cannot be challenged now.</param>
    public void PrivateMatchInviteResponse(bool successful, LocID? refusal = null) =>
        (currentSession as PrivateMatchmakingSession)?.InviteSent(successful, refusal);

    /// <summary>Joins the private room of a friend.</summary>
    public PrivateMatchmakingSession JoinPrivateMatch(MatchmakingRoom _room)
    {
        MatchType = GameModeType.Private;
        ResetRuntimeSettings();
        var session = PrivateMatchmakingSession.JoinPrivateMatch(_room);
        UseSession(session);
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

    /// <summary>Creates the match of the tutorial.</summary>
    public OfflineMatchmakingSession CreateFTUEMatch()
    {
        var session = OfflineMatchmakingSession.StartNewMatchmakingSession();
        session.AllowAutomaticFSMTransition = false;
        UseSession(session);
        return session;
    }

    public void CancelMatchMaking()
    {
        StopSearching();
        CloseCurrentSession();
        client.Connect();
    }

    IEnumerator StartPracticeMatch()
    {
        yield return ForceMasterServer();
        MatchType = GameModeType.Practice;
        ResetRuntimeSettings();
        var session = OfflineMatchmakingSession.StartNewMatchmakingSession();
        UseSession(session);
        Panels.ShowSearch(session, isNew: true);
    }

    void UseSession(IMatchmakingSession session)
    {
        currentSession = session;
        session.OnSessionStopped += () =>
        {
            // The previous session may end after a new one has started.
            if (currentSession == session)
                currentSession = null;
        };
        session.OnMatchJoined += JoinedMatchCallback;
    }

    void JoinedMatchCallback()
    {
        StopExpanding();
        CancelAiOffer();
        ReleaseBusyToken();
        KorvuLog.Log($"[MatchMaking] {MatchType} Match Joined", KorvuLog.TextColour.green);
    }

    void CloseCurrentSession() => currentSession?.CancelSession();

    void StopSearching()
    {
        search?.Stop();
        StopExpanding();
        CancelAiOffer();
        ReleaseBusyToken();
    }

    static IEnumerator WaitForPhotonReady()
    {
        while (!NetworkingService.IsConnected)
            yield return Wait.Seconds(PollInterval);
    }

    /// <summary>Leaves the current room and waits until the player is outside all rooms.</summary>
    static IEnumerator ForceMasterServer()
    {
        yield return WaitForPhotonReady();
        client.LeaveRoom();
        while (client.Server != ServerConnection.MasterServer)
            yield return Wait.Seconds(PollInterval);
    }
}
