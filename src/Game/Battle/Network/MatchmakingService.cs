/*
 * Holds the current matchmaking session and the routines that lead to it. Random and practice
 * matches start a routine that first leaves any room, while private and tutorial matches create
 * their session at once. All of them end in SetCurrentSession, which listens to the session: a
 * joined match ends the search, and a stopped session is forgotten. InitEssentials has to run
 * first, because it makes the end of a game close the session.
 */
using Korvu.Game.Battle.Match;
using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Game.Battle.Network;

/// <summary>Starts matches against an opponent of similar strength, a friend or the computer.</summary>
[DependsOn(typeof(NetworkingService), typeof(ServerService))]
public sealed partial class MatchmakingService : Component, IServiceStandard
{
    const string RANK_KEY = "C0", LEVEL_KEY = "C1";
    const int MIN_RANK = 0, MAX_RANK = 207, MIN_LEVEL = 1, MAX_LEVEL = 50;
    const float EXPAND_TIME_OFFSET = 5, PollIntervalSeconds = 0.1f;

    public static Action<MatchmakingService>? OnMatchmakingInitialised;

    public SO_MatchMaking_GSImporter matchMakingSettings = GameTables.Shipped.Matchmaking;

    /// <summary>
    /// Set by SetCurrentSession, and cleared only when this session reports that it has stopped.
    /// </summary>
    IMatchmakingSession? currentSession;
    SO_MatchMaking_GSImporterLocalData? settingsData;
    /// <summary>
    /// Held across all expansions of a search, until a match is joined or the search is stopped.
    /// </summary>
    GameBusyToken? busyToken;
    Routine? searchRoutine;
    Routine? searchExpansionRoutine;
    Routine? aiOfferRoutine;
    int expandedCount;
    bool verseAIPromptShown;
    string previousSQLFilter = "";

    /// <summary>The type of the current match or search, or of the last one.</summary>
    public GameModeType MatchType { get; private set; } = GameModeType.Uninitialised;

    public bool InGame => currentSession is { InGame: true };

    public bool IsMatchmakingAvailable => currentSession is not { SessionStarted: true };

    static NetworkingService networkingService => NetworkingService.instance!;

    static RealtimeClient client => NetworkingService.Client;

    static IMatchPanels Panels => GameplayService.Panels;

    public void InitEssentials()
    {
        client.NickName = GameplayService.PlayerData.DisplayName;
        // Subscribed once for the lifetime of the service, so it works for each match that
        // follows.
        networkingService.OnGameFinished += CloseCurrentSession;
        OnMatchmakingInitialised?.Invoke(this);
    }

    public void InitFinal() { }

    public IMatchmakingSession? GetCurrentSession() => currentSession;

    public void JoinRandomMatch(GameModeType _type)
    {
        // Otherwise an earlier search could lead to a second match.
        CloseCurrentSession();
        // For other types, such as Private, the method only closes the session.
        switch (_type)
        {
            case GameModeType.Practice: JoinPracticeMatch(); break;
            case GameModeType.Unranked: JoinUnrankedMatch(_sqlFilterOveride: ""); break;
            case GameModeType.Ranked: JoinRankedMatch(_sqlFilterOveride: ""); break;
        }
    }

    /// <summary>Starts a match against the computer.</summary>
    public void JoinPracticeMatch()
    {
        // This also cancels the timers of a search, which could otherwise replace the practice
        // match with an online session. The new routine is kept in searchRoutine, so a later
        // search or cancellation can stop it as well.
        StopSearching();
        searchRoutine = StartRoutine(StartPracticeMatch());
    }

    /// <summary>
    /// A filter of length zero means a new search, for which FindOpponent builds the filter itself.
    /// Any other filter is used as it is, and leaves the settings, the expansions and the AI offer
    /// alone.
    /// </summary>
    public void JoinUnrankedMatch(string _sqlFilterOveride) =>
        StartSearch(GameModeType.Unranked, _sqlFilterOveride, isNewSearch: _sqlFilterOveride.Length == 0);

    public void JoinRankedMatch(string _sqlFilterOveride) =>
        StartSearch(GameModeType.Ranked, _sqlFilterOveride, isNewSearch: _sqlFilterOveride.Length == 0);

    public PrivateMatchmakingSession CreatePrivateMatch(MatchmakingRoom _room, string invitee)
    {
        MatchType = GameModeType.Private;
        // Needed here for the nickname and to cancel a pending AI offer; a private match has no
        // filter to expand.
        ResetRuntimeSettings();
        var session = PrivateMatchmakingSession.CreateNewPrivateMatch(
            _room, new EnterRoomParams(Lobbies.Private, new RoomOptions { IsVisible = false }), invitee);
        SetCurrentSession(session);
        // The popup receives the session before it starts, so that it can subscribe in time for
        // the first event.
        Panels.InitialiseOutgoingChallengePopup(session);
        session.StartSession();
        // ShowMainMenu closes all other menus, which could cover the challenge.
        Panels.ShowMainMenu();
        Panels.ShowOutgoingChallengePopup();
        return session;
    }

    /// <summary>
    /// The caller of <see cref="CreatePrivateMatch"/> also sends the invitation, and passes the server's reply to this
    /// method.
    /// </summary>
    public void PrivateMatchInviteResponse(bool successful, LocID? refusalReason = null) =>
        (currentSession as PrivateMatchmakingSession)?.InviteSent(successful, refusalReason);

    public PrivateMatchmakingSession JoinPrivateMatch(MatchmakingRoom _room)
    {
        MatchType = GameModeType.Private;
        ResetRuntimeSettings();
        var session = PrivateMatchmakingSession.JoinPrivateMatch(_room);
        SetCurrentSession(session);
        Panels.InitialiseIncomingChallengePopup(session);
        // The challenge is shown only after the room has been joined, so a failed attempt does not
        // open the popup.
        session.MatchJoinedSuccessfull += () =>
        {
            Panels.ShowNavBar();
            Panels.ShowMainMenu();
            Panels.ShowIncomingChallengePopup();
        };
        session.StartSession();
        return session;
    }

    public OfflineMatchmakingSession CreateFTUEMatch()
    {
        var session = OfflineMatchmakingSession.StartNewMatchmakingSession();
        // The session has already been started, but it reads this value only after
        // StartMatchDelay, so the change still comes in time.
        session.AllowAutomaticFSMTransition = false;
        SetCurrentSession(session);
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
        // This call also starts the session, so no StartSession follows as it does in
        // FindOpponent.
        var session = OfflineMatchmakingSession.StartNewMatchmakingSession();
        SetCurrentSession(session);
        Panels.ShowSearch(session, isNewSearch: true);
    }

    /// <summary>
    /// An earlier session is replaced here, not closed: JoinRandomMatch and ExpandSearchLater close
    /// it beforehand.
    /// </summary>
    void SetCurrentSession(IMatchmakingSession session)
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
        // From here on, neither timer may take the player out of the room he has just joined. An
        // online session holds a busy token of its own until the match starts.
        CancelSearchExpansion();
        CancelAiOffer();
        ReleaseBusyToken();
        KorvuLog.Log($"[MatchMaking] {MatchType} Match Joined", KorvuLog.TextColour.green);
    }

    /// <summary>
    /// An online session may stop only later, when the room has been left, so currentSession can
    /// still be set after this call.
    /// </summary>
    void CloseCurrentSession() => currentSession?.CancelSession();

    /// <summary>
    /// Ends the routines but not the session, which is why CancelMatchMaking also calls
    /// CloseCurrentSession.
    /// </summary>
    void StopSearching()
    {
        searchRoutine?.Stop();
        CancelSearchExpansion();
        CancelAiOffer();
        ReleaseBusyToken();
    }

    /// <summary>
    /// Has no time limit: only stopping the routine that waits ends it early.
    /// </summary>
    static IEnumerator WaitForPhotonReady()
    {
        while (!NetworkingService.IsConnected)
            yield return Wait.Seconds(PollIntervalSeconds);
    }

    /// <summary>Leaves the current room and waits until the player has left.</summary>
    static IEnumerator ForceMasterServer()
    {
        yield return WaitForPhotonReady();
        client.LeaveRoom();
        while (client.Server != ServerConnection.OutsideRoom)
            yield return Wait.Seconds(PollIntervalSeconds);
    }
}
