namespace Korvu.Game.Backend;

/// <summary>Reports that the player may be cheating.</summary>
public static class SuspiciousActivityHandler
{
    // The three limits are currently unused.
    public const int FlagHealthOver = GameplayController.FlagHealthOver;
    public const int FlagManaOver = GameplayController.FlagManaOver;
    public const int FlagAmourOver = GameplayController.FlagAmourOver;

    public static void FlagBehaviour()
    {
        Log.Error("Flagged Behaviour");
        if (StatisticsService.instance is not { } statistics)
            return;
        statistics.AddToStatistic(UserStatisticKeys.SuspiciousActivity, 1);
        statistics.AddToStatistic(UserStatisticKeys.SuspiciousActivityPerpetual, 1);
        statistics.PushStatsToPlayFab();
    }
}
