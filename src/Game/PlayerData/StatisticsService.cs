namespace Korvu.Game.PlayerData;

/// <summary>
/// The player's statistics. Changes apply immediately on this device and are then sent to the server.
/// </summary>
public sealed class StatisticsService : IServiceStandard
{
    public static StatisticsService? instance;

    /// <summary>Raised after a sign-in, when the player's statistics have arrived.</summary>
    public Action? OnStatisticsUpdated;

    LocalStatisticData localStatisticData = new();
    bool statsSetFromPlayfab;

    public void InitEssentials()
    {
        instance = this;
        OnStatisticsUpdated += PullStatsFromPlayerProfile;
    }

    public void InitFinal() { }

    public void PullStatsFromPlayerProfile()
    {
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

    public bool GetStatistic_Bool(string stat) => GetStatistic(stat) == 1;

    /// <summary>Sends all changes that the server has not received yet.</summary>
    public void PushStatsToPlayFab()
    {
        if (localStatisticData.HasChanges())
            Send(localStatisticData.GetStats(clear: true));
    }

    public void UpdateAndPushStatToPlayfab(string stat, int val)
    {
        if (localStatisticData.GetStat(stat) == val)
            return;
        localStatisticData.UpdateStat(stat, val, markChanged: false);
        Send([new StatisticUpdate { StatisticName = stat, Value = val }]);
    }

    /// <summary>Adds the amount to each of the statistics.</summary>
    public void CountSpending(int amount, params ReadOnlySpan<string> stats)
    {
        foreach (var stat in stats)
            UpdateAndPushStatToPlayfab(stat, GetStatistic(stat) + amount);
    }

    void Send(List<StatisticUpdate> stats)
    {
        // A sign-in may replace localStatisticData before the server answers.
        SendOrMarkChanged(localStatisticData).Forget();

        async Task SendOrMarkChanged(LocalStatisticData data)
        {
            if (await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.UpdatePlayerStatistics, new PlayerStatisticsData(stats), false) is not null)
                return;
            // The server did not answer. The statistics count as changed again, so they are sent later.
            foreach (var stat in stats)
                data.AddToStat(stat.StatisticName, 0, markChanged: true);
        }
    }
}
