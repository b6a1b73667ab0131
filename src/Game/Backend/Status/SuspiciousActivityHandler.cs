namespace Korvu.Game.Backend;

/// <summary>Reports that the player may be cheating, for example when a value is above one of these limits.</summary>
public static class SuspiciousActivityHandler
{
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
