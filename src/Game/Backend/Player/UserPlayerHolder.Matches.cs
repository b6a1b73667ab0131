/*
 * Reports the start and end of matches and brings the server's answer into the local data. A
 * practice report is stored on the device before it is sent and stays there until the server
 * replies or another match starts, so ResendUnconfirmedMatchReport can send it again after a lost
 * connection. Both ways of sending end in ApplyResults, which replaces userCoreData, gives out
 * rewards, refreshes the inventory and player data and logs analytics.
 * CheckUserRankedDisconnectData replaces the core data after an absence, and IsDefeatShown
 * remembers which defeat the player has been told about.
 */
using Korvu.Analytics;
using Quorvell.Data;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Backend;

public sealed partial class UserPlayerHolder
{
    static EndMatchRequestData? UnconfirmedMatchReport
    {
        // A missing or empty string means that no report is waiting. The getter parses the JSON
        // again at each read, so a changed report must be assigned to be stored.
        get => KeyedPlayerPrefs.Instance.ReadKeyedString(UnconfirmedMatchReportKey) is { Length: > 0 } json
            ? ServerFunction.Parse<EndMatchRequestData>(json)
            : null;
        set
        {
            if (value is null)
                KeyedPlayerPrefs.Instance.DeleteKey(UnconfirmedMatchReportKey);
            else
                KeyedPlayerPrefs.Instance.WriteKey(UnconfirmedMatchReportKey, RecordJson.Write(value));
        }
    }

    /// <summary>
    /// The user id in the key keeps the reports of two accounts on one device apart. Reading the
    /// key needs a signed-in user, because ServerService.User throws without one.
    /// </summary>
    static string UnconfirmedMatchReportKey => $"UnansweredMatch-{ServerService.User.UserData.UserMasterId}";

    static string ShownDefeatKey => $"KnownDefeat-{ServerService.User.UserData.UserMasterId}";

    int LastMatchNumber => userCoreData.playerStatsData.gamesPlayed;

    /// <summary>Whether the player has been told that the last match was lost.</summary>
    public bool IsDefeatShown => KeyedPlayerPrefs.Instance.ReadKeyedInt(ShownDefeatKey) == LastMatchNumber;

    /// <summary>
    /// Stores the number of the match, not a flag. With 12 games played it stores 12, and once the
    /// count reaches 13, IsDefeatShown is false again without a reset.
    /// </summary>
    public void MarkDefeatAsShown() => KeyedPlayerPrefs.Instance.WriteKey(ShownDefeatKey, LastMatchNumber);

    public async Task ReportMatchStart()
    {
        // If the report of an earlier match were sent again now, the server would count it for the new match.
        UnconfirmedMatchReport = null;
        await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, _generatePlayStreamEvent: false);
    }

    public async Task<EndMatchResultsData?> EndMatchResults(EndMatchRequestData endMatchResults)
    {
        // Only this report tells the server who has won a practice match.
        if (endMatchResults.matchType == (int)GameModeType.Practice)
            UnconfirmedMatchReport = endMatchResults;
        if (await ServerFunction.CallThatChangesData(AzureFunctionKeys.EndMatchResults, endMatchResults) is { } reply)
            return await ApplyResults(endMatchResults, reply);
        Log.Error("Server Result Null For End Match Results");
        return null;
    }

    public async Task ResendUnconfirmedMatchReport()
    {
        if (UnconfirmedMatchReport is not { } report)
            return;
        var server = ServerService.Server;
        var replyText = await server.DataChangeTracker.TrackChange(() =>
            server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.EndMatchResults, report, _generatePlayStreamEvent: false));
        // Without a usable reply ApplyResults does not run, and the report stays stored for the
        // next attempt.
        if (replyText is not null && ServerFunction.Parse<ResultsData>(replyText) is { } reply)
            await ApplyResults(report, reply);
    }

    async Task<EndMatchResultsData?> ApplyResults(EndMatchRequestData report, ResultsData reply)
    {
        // A reply ends the resending, even if its content turns out to be unusable below, so the
        // same match is not reported again.
        UnconfirmedMatchReport = null;
        if (ServerFunction.Parse<EndMatchResultsData>(reply.returningData) is not { playerStats: { } coreData } result)
        {
            ServerFunction.ReportServerFailure();
            return null;
        }
        // The new core data is set first, so the subscribers of the event below can see it.
        userCoreData = coreData;
        if (result.chestReward is { } chestReward)
            RewardService.instance.ProcessReward(chestReward);
        await ServerService.CatchConnectionLoss(ServerService.User.FetchInventory());
        User.OnPlayfabPlayerDataSet?.Invoke();
        SendPostMatchAnalytics(report.victory, (GameModeType)report.matchType,
            coreData.playerExperienceData.playerLevel);
        await ServerService.CatchConnectionLoss(ServerService.User.FetchPlayerData());
        MarkLevelUpRewardsAsReceived(result.rewardUnlockData);
        Log.Info("EndMatchResults: Successful");
        return result;
    }

    /// <summary>
    /// Does nothing without a level-up. Otherwise it joins the direct rewards with those of each
    /// chest into one sequence, and then raises the events so that the game can show the data that
    /// was read before.
    /// </summary>
    static void MarkLevelUpRewardsAsReceived(RewardUnlockData? levelUp)
    {
        if (levelUp is null)
            return;
        // The player's data already includes these rewards, so the reward screen must not add them.
        RewardService.instance.IgnoreRewards(
            levelUp.unlockRewards.Concat(levelUp.chestUnlockRewards.SelectMany(chest => chest)));
        ServerService.RaisePlayerDataEvents();
    }

    public void SendPostMatchAnalytics(bool victory, GameModeType gameModeType, int playerLevel)
    {
        // Without a current deck nothing is logged, not even the win or defeat total.
        if (CardService.instance.CurrentPlayerDeck is not { } deck)
            return;
        foreach (var entry in deck.cards)
        {
            // A card without UI data or a set gives null here and is skipped, like the cards of
            // other sets.
            var setKind = CardService.instance.GetUICardData(entry.id)?.Set?.cardSetSimpleEnum;
            if (setKind is CardSetSimpleEnum.Discipline or CardSetSimpleEnum.Trait)
                AnalyticsService.LogEvent(
                    setKind == CardSetSimpleEnum.Discipline ? Event.disciplineCardWinRate : Event.traitCardWinRate,
                    (Parameter.cardID, entry.id.id), (Parameter.victory, victory));
        }
        var disciplineId =
            KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID)?.playfabData.diciplineID ?? 0;
        AnalyticsService.LogEvent(Event.disciplineWinRate, (Parameter.disciplineID, disciplineId),
            (Parameter.victory, victory));
        AnalyticsService.LogEvent(Event.korvPowerWinRate, (Parameter.korvPower, deck.kavomariPower),
            (Parameter.victory, victory));
        AnalyticsService.LogEvent(victory ? Event.matchWinsTotal : Event.matchDefeatsTotal,
            (Parameter.gameModeType, gameModeType.ToString()), (Parameter.playerLevel, playerLevel));
    }

    /// <summary>The server currently ignores this call.</summary>
    public Task StartedRankedGame() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.StartedRankedGame, _params: "", _generatePlayStreamEvent: false);

    /// <summary>
    /// Updates the player's statistics with the matches that ended while the player was away. Returns false if the
    /// server did not answer.
    /// </summary>
    public async Task<bool> CheckUserRankedDisconnectData()
    {
        var replyText = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.CheckRankedDisconnect, _params: "", _generatePlayStreamEvent: false);
        // Without a usable answer the old statistics stay in place.
        if (replyText is null || ServerFunction.Parse<UserCoreData>(replyText) is not { } coreData)
            return false;
        userCoreData = coreData;
        return true;
    }
}
