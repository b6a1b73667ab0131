using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

// The search for an opponent of similar strength.
public sealed partial class MatchmakingService
{
    void Search(GameModeType type, string filter, bool isNew)
    {
        // During the search, the player counts as busy, because a friend's challenge could lead to a second match.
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
            ScheduleAiOffer();
            filter = CreateFilter();
        }
        previousSQLFilter = filter;

        var lobby = type == GameModeType.Ranked ? Lobbies.Ranked : Lobbies.Unranked;
        var properties = CreateRoomProperties();
        var options = new RoomOptions { Properties = properties, LobbyProperties = [.. properties.Keys] };
        var session = PhotonMatchmakingSession.StartNewMatchmakingSession(
            new MatchmakingSessionData(new JoinRandomRoomParams(lobby, filter), new EnterRoomParams(lobby, options)));
        UseSession(session);
        Panels.ShowSearch(session, isNew);
        StopExpanding();
        expansionTimer = StartRoutine(ExpandSearchLater());
        session.StartSession();
    }

    /// <summary>Resets the search, and selects the settings for the current number of players outside rooms.</summary>
    void ResetRuntimeSettings()
    {
        // The player may have changed the name since connecting.
        client.NickName = GameplayService.Account.DisplayName;
        expandedCount = 0;
        CancelAiOffer();
        settingsData = matchMakingSettings.GetAllMatchMakingData.Find(row => row.ccu == -1
            || row.ccu > client.PlayerCountOutsideRooms) ?? settingsData;
    }

    IEnumerator ExpandSearchLater()
    {
        yield return Wait.Seconds((settingsData?.timeToExpand ?? 0) + Random.Shared.NextSingle() * EXPAND_TIME_OFFSET);
        CloseCurrentSession();
        yield return WaitForPhotonReady();
        expandedCount++;
        var filter = CreateFilter();
        if (filter == previousSQLFilter)
            yield return null;
        expansionTimer = null;
        Search(MatchType, filter, isNew: false);
    }

    void StopExpanding()
    {
        expansionTimer?.Stop();
        expansionTimer = null;
    }

    void ReleaseBusyToken()
    {
        busyToken?.Release();
        busyToken = null;
    }

    void ScheduleAiOffer()
    {
        if (verseAIPromptShown)
            return;
        verseAIPromptShown = true;
        aiOffer = StartRoutine(OfferAiMatchLater());
    }

    IEnumerator OfferAiMatchLater()
    {
        yield return Wait.Seconds(settingsData?.timeToAI ?? 0);
        Panels.CloseSearch();
        search?.Stop();
        CloseCurrentSession();
        StopExpanding();
        var type = MatchType;
        Panels.OfferAiMatch(type == GameModeType.Ranked, isWanted =>
        {
            if (isWanted)
                JoinPracticeMatch();
            else
                JoinRandomMatch(type);
        });
    }

    void CancelAiOffer()
    {
        aiOffer?.Stop();
        aiOffer = null;
        verseAIPromptShown = false;
    }

    /// <summary>
    /// How much each expansion adds to the allowed difference in level and rank. -1 allows any difference.
    /// </summary>
    (int Level, int Rank) ExpansionSteps => MatchType switch
    {
        GameModeType.Unranked when settingsData is { } row => (row.unrankedLevel, row.unrankedBelt),
        GameModeType.Ranked when settingsData is { } row => (row.rankedLevel, row.rankedBelt),
        _ => (-1, -1),
    };

    static int PlayerLevel =>
        Math.Min(GameplayService.Account.CoreData?.playerExperienceData.playerLevel ?? MIN_LEVEL, MAX_LEVEL);

    static int PlayerRank => GameplayService.Account.CoreData?.playerRankData.currentRank ?? MIN_RANK;

    string CreateFilter()
    {
        WarnIfSettingsMissing();
        var (level, rank) = ExpansionSteps;
        var conditions = new List<string>();
        if (level != -1)
            conditions.Add(CreateRangeFilter(LEVEL_KEY, PlayerLevel, level, MIN_LEVEL - 1, MAX_LEVEL + 1));
        if (rank != -1)
            conditions.Add(CreateRangeFilter(RANK_KEY, PlayerRank, rank, MIN_RANK - 1, MAX_RANK + 1));
        var filter = string.Join(" AND ", conditions);
        KorvuLog.Log("[MatchMaking] Searching: " + filter, KorvuLog.TextColour.green);
        return filter;
    }

    string CreateRangeFilter(string key, int playerValue, int step, int lowest, int highest)
    {
        var maxDifference = step * expandedCount;
        var (from, to) = (Math.Clamp(playerValue - maxDifference, lowest, highest),
            Math.Clamp(playerValue + maxDifference, lowest, highest));
        return $"{key} BETWEEN {from} AND {to}";
    }

    Dictionary<string, object?> CreateRoomProperties()
    {
        WarnIfSettingsMissing();
        var (level, rank) = ExpansionSteps;
        var properties = new Dictionary<string, object?>();
        if (level != -1)
            properties[LEVEL_KEY] = PlayerLevel;
        if (rank != -1)
            properties[RANK_KEY] = PlayerRank;
        return properties;
    }

    void WarnIfSettingsMissing()
    {
        if (settingsData is null)
            Log.Warning("Could not find match making information");
    }
}
