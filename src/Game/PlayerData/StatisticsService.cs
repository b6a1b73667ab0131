/*
 * Keeps a local copy of the player's statistics and sends changes to the server. Values arrive
 * from the player profile through PullStatsFromPlayerProfile. Changes either gather locally until
 * PushStatsToPlayFab is called, or go out at once through the methods that update and push.
 */
namespace Korvu.Game.PlayerData;

public sealed class StatisticsService : IServiceStandard
{
    public static StatisticsService? instance;

    /// <summary>Raised after a sign-in, when the player's statistics have arrived.</summary>
    public Action? OnStatisticsUpdated;

    LocalStatisticData localStatisticData = new();
    /// <summary>
    /// Stays false until a profile with statistics was read; until then each GetStatistic tries the
    /// pull again.
    /// </summary>
    bool statsSetFromPlayfab;

    public void InitEssentials()
    {
        instance = this;
        OnStatisticsUpdated += PullStatsFromPlayerProfile;
    }

    public void InitFinal() { }

    public void PullStatsFromPlayerProfile()
    {
        // Without a profile the current data stays. With one, the whole local copy is replaced,
        // including changes that were not pushed yet.
        if (ServerService.User.PlayerProfile?.Statistics is not { } statistics)
            return;
        localStatisticData = new LocalStatisticData();
        foreach (var statistic in statistics)
            localStatisticData.UpdateStat(statistic.Name, statistic.Value, markChanged: false);
        statsSetFromPlayfab = true;
    }

    public void AddToStatistic(string stat, int val) => localStatisticData.AddToStat(stat, val, markChanged: true);

    public void SetStatistic(string stat, int val) => localStatisticData.UpdateStat(stat, val, markChanged: true);

    public void SetStatistic_Bool(string stat, bool value) => SetStatistic(stat, value ? 1 : 0);

    public bool HasStatistic(string stat) => localStatisticData.ContainsStat(stat);

    public int GetStatistic(string stat)
    {
        if (!statsSetFromPlayfab)
            PullStatsFromPlayerProfile();
        return localStatisticData.GetStat(stat);
    }

    /// <summary>
    /// Only exactly 1 counts as true; a counter that has reached 2 reads as false.
    /// </summary>
    public bool GetStatistic_Bool(string stat) => GetStatistic(stat) == 1;

    public void PushStatsToPlayFab()
    {
        if (localStatisticData.HasChanges())
            Send(localStatisticData.GetStats(clear: true));
    }

    public void UpdateAndPushStatToPlayfab(string stat, int val)
    {
        if (localStatisticData.GetStat(stat) == val)
            return;
        // Not marked as changed, because the value is sent right below and a later push would send
        // it twice.
        localStatisticData.UpdateStat(stat, val, markChanged: false);
        Send([new StatisticUpdate { StatisticName = stat, Value = val }]);
    }

    /// <summary>
    /// With an amount of 2, a statistic at 3 is sent as 5. Each statistic gets its own request, and
    /// an amount of 0 sends nothing because the value stays equal.
    /// </summary>
    public void AddAndPushToPlayfab(int amount, params ReadOnlySpan<string> stats)
    {
        foreach (var stat in stats)
            UpdateAndPushStatToPlayfab(stat, GetStatistic(stat) + amount);
    }

    void Send(List<StatisticUpdate> stats)
    {
        SendOrMarkChanged(localStatisticData).Forget();

        // The data is a parameter because localStatisticData may belong to another player when the server answers.
        async Task SendOrMarkChanged(LocalStatisticData data)
        {
            // A null result counts as failure; any other result ends the work here.
            if (await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.UpdatePlayerStatistics, new PlayerStatisticsData(stats),
                _generatePlayStreamEvent: false) is not null)
                return;
            // Adding 0 marks the statistic as changed, so that it is sent again later.
            foreach (var stat in stats)
                data.AddToStat(stat.StatisticName, 0, markChanged: true);
        }
    }
}
