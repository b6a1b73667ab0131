namespace Korvu.Game.Backend;

/// <summary>Reports impossible values, which may mean that a player is cheating.</summary>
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
