using Korvu.Analytics;
using Quorvell.Data;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Backend;

// How matches change the player's data.
public sealed partial class UserPlayerHolder
{
    /// <summary>
    /// The result of the last match against the computer, until the server has confirmed it. It is stored on this
    /// device, so that it can be sent again after a restart of the game.
    /// </summary>
    static EndMatchRequestData? UnansweredReport
    {
        get => KeyedPlayerPrefs.Instance.ReadKeyedString(UnansweredReportKey) is { Length: > 0 } text
            ? ServerFunction.Parse<EndMatchRequestData>(text)
            : null;
        set => _ = value is null
            ? KeyedPlayerPrefs.Instance.DeleteKey(UnansweredReportKey)
            : KeyedPlayerPrefs.Instance.WriteKey(UnansweredReportKey, RecordJson.Write(value));
    }

    static string UnansweredReportKey => $"UnansweredMatch-{ServerService.User.UserData.UserMasterId}";

    static string AcknowledgedDefeatKey => $"KnownDefeat-{ServerService.User.UserData.UserMasterId}";

    /// <summary>
    /// Remembers that the player has been told about a defeat that a lost connection caused. Returns false if he had
    /// already been told.
    /// </summary>
    public bool AcknowledgeDefeat()
    {
        var matchCount = userCoreData.playerStatsData.gamesPlayed;
        if (KeyedPlayerPrefs.Instance.ReadKeyedInt(AcknowledgedDefeatKey) == matchCount)
            return false;
        KeyedPlayerPrefs.Instance.WriteKey(AcknowledgedDefeatKey, matchCount);
        return true;
    }

    /// <summary>Tells the server that a match begins now.</summary>
    public async Task SetGameStartTime()
    {
        // After this call, the server would mistake an older report for the result of the new match.
        UnansweredReport = null;
        await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.SetGameStartTime, false);
    }

    /// <summary>Reports the end of a match, returns its rewards and reads the player's data again.</summary>
    public async Task<EndMatchResultsData?> EndMatchResults(EndMatchRequestData endMatchResults)
    {
        // The server itself knows the results of matches between players.
        if (endMatchResults.matchType == (int)GameModeType.Practice)
            UnansweredReport = endMatchResults;
        if (await ServerFunction.Run(AzureFunctionKeys.EndMatchResults, endMatchResults) is { } reply)
            return await ApplyResults(endMatchResults, reply);
        Log.Error("Server Result Null For End Match Results");
        return null;
    }

    /// <summary>Sends an unanswered report again. The server does not count a match twice.</summary>
    public async Task RepeatMatchReport()
    {
        if (UnansweredReport is not { } report)
            return;
        var server = ServerService.Server;
        var replyText = await server.StaleReadGuard.RunChange(() =>
            server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.EndMatchResults, report, false));
        if (replyText is not null && ServerFunction.Parse<ResultsData>(replyText) is { } reply)
            await ApplyResults(report, reply);
    }

    async Task<EndMatchResultsData?> ApplyResults(EndMatchRequestData endMatchResults, ResultsData reply)
    {
        UnansweredReport = null;
        if (ServerFunction.Parse<EndMatchResultsData>(reply.returningData) is not { playerStats: { } stats } result)
        {
            ServerFunction.ReportNoAnswer();
            return null;
        }
        userCoreData = stats;
        if (result.chestReward is { } chest)
            RewardService.instance.ProcessReward(chest);
        await ServerService.AwaitRefresh(ServerService.User.FetchInventory());
        User.OnPlayfabPlayerDataSet?.Invoke();
        SendPostMatchAnalytics(endMatchResults.victory, (GameModeType)endMatchResults.matchType,
            stats.playerExperienceData.playerLevel);
        await ServerService.AwaitRefresh(ServerService.User.FetchPlayerData());
        MarkLevelRewardsGranted(result.rewardUnlockData);
        Log.Info("EndMatchResults: Successful");
        return result;
    }

    /// <summary>
    /// The player's data already includes the rewards for new levels, so the reward screen must not add them.
    /// </summary>
    static void MarkLevelRewardsGranted(RewardUnlockData? levelUp)
    {
        if (levelUp is null)
            return;
        RewardService.instance.MarkGranted(
            levelUp.unlockRewards.Concat(levelUp.chestUnlockRewards.SelectMany(chest => chest)));
        ServerService.AnnouncePlayerData();
    }

    /// <summary>Records the result of the match together with the deck's cards, discipline and power.</summary>
    public void SendPostMatchAnalytics(bool victory, GameModeType gameModeType, int playerLevel)
    {
        if (CardService.instance.CurrentPlayerDeck is not { } deck)
            return;
        foreach (var entry in deck.cards)
        {
            var set = CardService.instance.GetUICardData(entry.id)?.Set?.cardSetSimpleEnum;
            if (set is CardSetSimpleEnum.Discipline or CardSetSimpleEnum.Trait)
                AnalyticsService.LogEvent(
                    set == CardSetSimpleEnum.Discipline ? Event.disciplineCardWinRate : Event.traitCardWinRate,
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

    /// <summary>Currently without effect: the server itself knows which ranked matches have started.</summary>
    public Task StartedRankedGame() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.StartedRankedGame, "", false);

    /// <summary>
    /// Lets the server count the matches that ended while the player was away, and reads his new rank and statistics.
    /// Returns false if this has failed.
    /// </summary>
    public async Task<bool> CheckUserRankedDisconnectData()
    {
        if (await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.CheckRankedDisconnect,
            "", false) is not { } replyText
            || ServerFunction.Parse<UserCoreData>(replyText) is not { } core)
            return false;
        userCoreData = core;
        return true;
    }
}
