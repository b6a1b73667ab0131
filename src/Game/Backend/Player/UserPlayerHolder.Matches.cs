using Korvu.Analytics;
using Quorvell.Data;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Backend;

// How matches change the player's data.
public sealed partial class UserPlayerHolder
{
    /// <summary>
    /// The last report of a match against the computer, until the server has answered it. It is stored on this device,
    /// so it survives a restart of the game. Matches between players need no report.
    /// </summary>
    static EndMatchRequestData? UnansweredReport
    {
        get => KeyedPlayerPrefs.Instance.ReadKeyedString(UnansweredReportKey) is { Length: > 0 } text
            ? GameFunction.Read<EndMatchRequestData>(text)
            : null;
        set => _ = value is null
            ? KeyedPlayerPrefs.Instance.DeleteKey(UnansweredReportKey)
            : KeyedPlayerPrefs.Instance.WriteKey(UnansweredReportKey, RecordJson.Write(value));
    }

    static string UnansweredReportKey => $"UnansweredMatch-{ServerService.User.UserData.UserMasterId}";

    static string KnownDefeatKey => $"KnownDefeat-{ServerService.User.UserData.UserMasterId}";

    /// <summary>
    /// Records that the player is told about his last defeat. Returns false if he already knows about it. The server
    /// reports a defeat after a lost connection twice: when it has decided, and at the next start of the game.
    /// </summary>
    public bool AcknowledgeDefeat()
    {
        var matches = userCoreData.playerStatsData.gamesPlayed;
        if (KeyedPlayerPrefs.Instance.ReadKeyedInt(KnownDefeatKey) == matches)
            return false;
        KeyedPlayerPrefs.Instance.WriteKey(KnownDefeatKey, matches);
        return true;
    }

    /// <summary>Tells the server that a match begins now.</summary>
    public async Task SetGameStartTime()
    {
        // If an older report were sent now, the server would count it as the new match.
        UnansweredReport = null;
        await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.SetGameStartTime, false);
    }

    /// <summary>Reports a match and returns the result. All of the player's data is read again.</summary>
    public async Task<EndMatchResultsData?> EndMatchResults(EndMatchRequestData endMatchResults)
    {
        if (endMatchResults.matchType == (int)GameModeType.Practice)
            UnansweredReport = endMatchResults;
        if (await GameFunction.Run(AzureFunctionKeys.EndMatchResults, endMatchResults) is { } reply)
            return await ApplyResults(endMatchResults, reply);
        Log.Error("Server Result Null For End Match Results");
        return null;
    }

    /// <summary>Repeats a report that the server has not answered. The server counts each match once.</summary>
    public async Task RepeatMatchReport()
    {
        if (UnansweredReport is not { } report)
            return;
        var server = ServerService.Server;
        var answer = await server.StaleReadGuard.Change(() =>
            server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.EndMatchResults, report, false));
        if (answer is not null && GameFunction.Read<ResultsData>(answer) is { } reply)
            await ApplyResults(report, reply);
    }

    async Task<EndMatchResultsData?> ApplyResults(EndMatchRequestData endMatchResults, ResultsData reply)
    {
        UnansweredReport = null;
        if (GameFunction.Read<EndMatchResultsData>(reply.returningData) is not { playerStats: { } stats } result)
        {
            GameFunction.ReportNoAnswer();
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
    /// The new data already includes the rewards for new levels, so the screen that shows them must not add them again.
    /// </summary>
    static void MarkLevelRewardsGranted(RewardUnlockData? levelUp)
    {
        if (levelUp is null)
            return;
        RewardService.instance.MarkGranted(
            levelUp.unlockRewards.Concat(levelUp.chestUnlockRewards.SelectMany(chest => chest)));
        ServerService.AnnouncePlayerData();
    }

    /// <summary>Records which cards, disciplines and powers win.</summary>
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
        var discipline =
            KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID)?.playfabData.diciplineID ?? 0;
        AnalyticsService.LogEvent(Event.disciplineWinRate, (Parameter.disciplineID, discipline),
            (Parameter.victory, victory));
        AnalyticsService.LogEvent(Event.korvPowerWinRate, (Parameter.korvPower, deck.kavomariPower),
            (Parameter.victory, victory));
        AnalyticsService.LogEvent(victory ? Event.matchWinsTotal : Event.matchDefeatsTotal,
            (Parameter.gameModeType, gameModeType.ToString()), (Parameter.playerLevel, playerLevel));
    }

    /// <summary>Tells the server that a ranked match has started. If the player leaves it, he loses.</summary>
    public Task StartedRankedGame() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.StartedRankedGame, "", false);

    /// <summary>Reads whether the player has lost an earlier ranked match by leaving it.</summary>
    public async Task<bool> CheckUserRankedDisconnectData()
    {
        if (await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.CheckRankedDisconnect,
            "", false) is not { } text
            || GameFunction.Read<UserCoreData>(text) is not { } core)
            return false;
        userCoreData = core;
        return true;
    }
}
