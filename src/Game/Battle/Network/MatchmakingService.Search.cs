using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

// The search for a stranger of the same strength, or nearly.
public sealed partial class MatchmakingService
{
    void Search(GameModeType type, string filter, bool isNew)
    {
        // Busy until a match is found, also between two rounds of the search and while the computer is offered:
        // a challenge that came through would end in two matches.
        busyToken ??= GameBusyToken.Create();
        search?.Stop();
        search = StartRoutine(FindRoom(type, filter, isNew));
    }

    IEnumerator FindRoom(GameModeType type, string filter, bool isNew)
    {
        client.Connect();
        yield return ForceMasterServer();
        MatchType = type;
        if (isNew)
        {
            ResetRuntimeSettings();
            ShowPromptInTime();
            filter = CreateFilter();
        }
        previousSQLFilter = filter;

        var lobby = type == GameModeType.Ranked ? Lobbies.Ranked : Lobbies.Unranked;
        var properties = CreateRoomProperties();
        var options = new RoomOptions { Properties = properties, LobbyProperties = [.. properties.Keys] };
        var session = PhotonMatchmakingSession.StartNewMatchmakingSession(
            new MatchmakingSessionData(new JoinRandomRoomParams(lobby, filter), new EnterRoomParams(lobby, options)));
        Adopt(session);
        Panels.ShowSearch(session, isNew);
        StopWidening();
        widening = StartRoutine(WaitToExpandSearch());
        session.StartSession();
    }

    /// <summary>Takes the tuning for as many players as there are.</summary>
    void ResetRuntimeSettings()
    {
        // The player may have taken a name since he came.
        client.NickName = GameplayService.Account.DisplayName;
        expandedCount = 0;
        StopPrompt();
        settingsData = matchMakingSettings.GetAllMatchMakingData.Find(row => row.ccu == -1 || row.ccu > client.PlayersOnMaster) ?? settingsData;
    }

    IEnumerator WaitToExpandSearch()
    {
        yield return Wait.Seconds((settingsData?.timeToExpand ?? 0) + Random.Shared.NextSingle() * EXPAND_TIME_OFFSET);
        CloseCurrentSession();
        yield return WaitForPhotonReady();
        expandedCount++;
        var filter = CreateFilter();
        if (filter == previousSQLFilter)
            yield return null;
        // The search that begins now waits for the next widening itself.
        widening = null;
        Search(MatchType, filter, isNew: false);
    }

    void StopWidening()
    {
        widening?.Stop();
        widening = null;
    }

    void ReleaseBusyToken()
    {
        busyToken?.Release();
        busyToken = null;
    }

    void ShowPromptInTime()
    {
        if (verseAIPromptShown)
            return;
        verseAIPromptShown = true;
        prompt = StartRoutine(VsAiPromptRoutine());
    }

    IEnumerator VsAiPromptRoutine()
    {
        yield return Wait.Seconds(settingsData?.timeToAI ?? 0);
        Panels.CloseSearch();
        search?.Stop();
        CloseCurrentSession();
        StopWidening();
        var type = MatchType;
        Panels.OfferComputer(type == GameModeType.Ranked, isWanted =>
        {
            if (isWanted)
                JoinPracticeMatch();
            else
                JoinRandomMatch(type);
        });
    }

    void StopPrompt()
    {
        prompt?.Stop();
        prompt = null;
        verseAIPromptShown = false;
    }

    (int Level, int Rank) Steps => MatchType switch
    {
        GameModeType.Unranked when settingsData is { } row => (row.unrankedLevel, row.unrankedBelt),
        GameModeType.Ranked when settingsData is { } row => (row.rankedLevel, row.rankedBelt),
        _ => (-1, -1),
    };

    static int Level => Math.Min(GameplayService.Account.CoreData?.playerExperienceData.playerLevel ?? MIN_LEVEL, MAX_LEVEL);

    static int Rank => GameplayService.Account.CoreData?.playerRankData.currentRank ?? MIN_RANK;

    string CreateFilter()
    {
        WarnWithoutSettings();
        var (level, rank) = Steps;
        var bands = new List<string>();
        if (level != -1)
            bands.Add(Band(LEVEL_KEY, Level, level, MIN_LEVEL - 1, MAX_LEVEL + 1));
        if (rank != -1)
            bands.Add(Band(RANK_KEY, Rank, rank, MIN_RANK - 1, MAX_RANK + 1));
        var filter = string.Join(" AND ", bands);
        KorvuLog.Log("[MatchMaking] Searching: " + filter, KorvuLog.TextColour.green);
        return filter;
    }

    string Band(string key, int own, int step, int lowest, int highest)
    {
        var reach = step * expandedCount;
        return $"{key} BETWEEN {Math.Clamp(own - reach, lowest, highest)} AND {Math.Clamp(own + reach, lowest, highest)}";
    }

    Dictionary<string, object?> CreateRoomProperties()
    {
        WarnWithoutSettings();
        var (level, rank) = Steps;
        var properties = new Dictionary<string, object?>();
        if (level != -1)
            properties[LEVEL_KEY] = Level;
        if (rank != -1)
            properties[RANK_KEY] = Rank;
        return properties;
    }

    void WarnWithoutSettings()
    {
        if (settingsData is null)
            Log.Warning("Could not find match making information");
    }
}
