/*
 * Looks for an online opponent of similar level and rank, and widens the range step by step until
 * a match is joined or the search is stopped. StartSearch runs FindOpponent, which starts a
 * session and the timer ExpandSearchLater; when that timer runs out, it closes the session and
 * calls StartSearch again with a wider filter. The settings and the number of expansions survive
 * these rounds and are reset only for a new search or another kind of match. The offer to play
 * against the computer has its own timer, which runs on across the rounds.
 */
using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

public sealed partial class MatchmakingService
{
    void StartSearch(GameModeType matchType, string filter, bool isNewSearch)
    {
        // Without this token, friends could challenge the player during the search.
        busyToken ??= GameBusyToken.Create();
        // Two routines running at once would each create a session.
        searchRoutine?.Stop();
        searchRoutine = StartRoutine(FindOpponent(matchType, filter, isNewSearch));
    }

    IEnumerator FindOpponent(GameModeType matchType, string filter, bool isNewSearch)
    {
        client.Connect();
        yield return ForceMasterServer();
        MatchType = matchType;
        if (isNewSearch)
        {
            // The order matters: the reset cancels the AI offer and picks the settings, which the
            // new offer and the filter then use. CreateFilter also needs MatchType, set above.
            ResetRuntimeSettings();
            ScheduleAiOffer();
            filter = CreateFilter();
        }
        previousSQLFilter = filter;

        var lobby = matchType == GameModeType.Ranked ? Lobbies.Ranked : Lobbies.Unranked;
        // These values are listed in the lobby too, because the filters of other players' searches
        // compare them.
        var properties = CreateRoomProperties();
        var options = new RoomOptions { Properties = properties, LobbyProperties = [.. properties.Keys] };
        var session = PhotonMatchmakingSession.StartNewMatchmakingSession(
            new MatchmakingSessionData(new JoinRandomRoomParams(lobby, filter), new EnterRoomParams(lobby, options)));
        SetCurrentSession(session);
        Panels.ShowSearch(session, isNewSearch);
        // The timer is set before the session starts, since JoinedMatchCallback has to find it
        // there to cancel it.
        CancelSearchExpansion();
        searchExpansionRoutine = StartRoutine(ExpandSearchLater());
        session.StartSession();
    }

    /// <summary>
    /// The first row that applies is taken, so the order of the table counts. If none applies, the
    /// previous row stays in use, which is null before the first success.
    /// </summary>
    void ResetRuntimeSettings()
    {
        client.NickName = GameplayService.PlayerData.DisplayName;
        expandedCount = 0;
        CancelAiOffer();
        // A row applies while there are fewer than "ccu" players, or always if "ccu" is -1.
        settingsData = matchMakingSettings.GetAllMatchMakingData.Find(row => row.ccu == -1
            || row.ccu > client.PlayerCountOutsideRooms) ?? settingsData;
    }

    IEnumerator ExpandSearchLater()
    {
        // With a timeToExpand of 10, the wait is between 10 and 15 seconds. The random part makes
        // it unlikely that two searching players give up their rooms at the same moment.
        yield return Wait.Seconds((settingsData?.timeToExpand ?? 0) + Random.Shared.NextSingle() * EXPAND_TIME_OFFSET);
        CloseCurrentSession();
        yield return WaitForPhotonReady();
        expandedCount++;
        var filter = CreateFilter();
        if (filter == previousSQLFilter)
            yield return null;
        // Forgotten before the restart, so that CancelSearchExpansion in the new FindOpponent does
        // not stop the very routine that has started it.
        searchExpansionRoutine = null;
        StartSearch(MatchType, filter, isNewSearch: false);
    }

    void CancelSearchExpansion()
    {
        searchExpansionRoutine?.Stop();
        searchExpansionRoutine = null;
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
        // Set when the timer starts, not when the offer appears. Only CancelAiOffer clears it.
        verseAIPromptShown = true;
        aiOfferRoutine = StartRoutine(OfferAiMatchLater());
    }

    IEnumerator OfferAiMatchLater()
    {
        yield return Wait.Seconds(settingsData?.timeToAI ?? 0);
        Panels.CloseSearchPopup();
        // Everything that could continue the search has to end here, or ExpandSearchLater would
        // start a new round behind the open offer.
        searchRoutine?.Stop();
        CloseCurrentSession();
        CancelSearchExpansion();
        // Copied because MatchType may have changed by the time the player answers. After a
        // refusal, the search begins again with the narrowest range.
        var matchType = MatchType;
        Panels.OfferAiMatch(isRanked: matchType == GameModeType.Ranked, isAccepted =>
        {
            if (isAccepted)
                JoinPracticeMatch();
            else
                JoinRandomMatch(matchType);
        });
    }

    void CancelAiOffer()
    {
        aiOfferRoutine?.Stop();
        aiOfferRoutine = null;
        verseAIPromptShown = false;
    }

    /// <summary>
    /// How much the allowed difference in level and rank grows with each expansion of the search. -1 means no limit.
    /// </summary>
    (int LevelStep, int RankStep) ExpansionSteps => MatchType switch
    {
        GameModeType.Unranked when settingsData is { } row => (row.unrankedLevel, row.unrankedBelt),
        GameModeType.Ranked when settingsData is { } row => (row.rankedLevel, row.rankedBelt),
        _ => (-1, -1),
    };

    static int PlayerLevel =>
        Math.Min(GameplayService.PlayerData.CoreData?.playerExperienceData.playerLevel ?? MIN_LEVEL, MAX_LEVEL);

    static int PlayerRank => GameplayService.PlayerData.CoreData?.playerRankData.currentRank ?? MIN_RANK;

    string CreateFilter()
    {
        WarnIfSettingsMissing();
        var (levelStep, rankStep) = ExpansionSteps;
        var conditions = new List<string>();
        // After enough expansions, the search must exclude nobody. To be safe, it then reaches beyond the valid values.
        if (levelStep != -1)
            conditions.Add(CreateRangeCondition(LEVEL_KEY, PlayerLevel, levelStep, MIN_LEVEL - 1, MAX_LEVEL + 1));
        if (rankStep != -1)
            conditions.Add(CreateRangeCondition(RANK_KEY, PlayerRank, rankStep, MIN_RANK - 1, MAX_RANK + 1));
        var filter = string.Join(" AND ", conditions);
        KorvuLog.Log("[MatchMaking] Searching: " + filter, KorvuLog.TextColour.green);
        return filter;
    }

    string CreateRangeCondition(string propertyKey, int playerValue, int step, int lowest, int highest)
    {
        // A level of 10 with a step of 2 gives 10 to 10 at first, 4 to 16 after three expansions,
        // and 0 to 51 once both ends are clamped.
        var maxDifference = step * expandedCount;
        var (from, to) = (Math.Clamp(playerValue - maxDifference, lowest, highest),
            Math.Clamp(playerValue + maxDifference, lowest, highest));
        return $"{propertyKey} BETWEEN {from} AND {to}";
    }

    Dictionary<string, object?> CreateRoomProperties()
    {
        WarnIfSettingsMissing();
        // The same steps as in CreateFilter decide which values a room carries, so a room offers
        // what a search of the same type and settings asks for.
        var (levelStep, rankStep) = ExpansionSteps;
        var properties = new Dictionary<string, object?>();
        if (levelStep != -1)
            properties[LEVEL_KEY] = PlayerLevel;
        if (rankStep != -1)
            properties[RANK_KEY] = PlayerRank;
        return properties;
    }

    void WarnIfSettingsMissing()
    {
        if (settingsData is null)
            Log.Warning("Could not find match making information");
    }
}
