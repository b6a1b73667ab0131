using Korvu.Game.Collection;
using Quorvell.GameFramework;

namespace Korvu.Game.Tutorial;

/// <summary>Knows how far the player has come in the tutorial.</summary>
[DependsOn(typeof(StatisticsService))]
public sealed class FTUEService : IServiceStandard
{
    /// <summary>The match of the tutorial is being played.</summary>
    public static bool inBattle;

    const int LastCheckpoint = 4;

    public static bool HasCompletedFTUE => CheckCurrentCheckpoint() == LastCheckpoint;

    public void InitEssentials() { }

    public void InitFinal() { }

    public static int CheckCurrentCheckpoint() => StatisticsService.instance!.GetStatistic(UserStatisticKeys.FTUECheckpointKey);

    /// <summary>There are no lessons yet, so everybody counts as taught.</summary>
    public static bool ShouldLaunchFTUE()
    {
        StatisticsService.instance!.UpdateAndPushStatToPlayfab(UserStatisticKeys.FTUECheckpointKey, LastCheckpoint);
        return false;
    }

    /// <summary>Begins the lesson at which the player has arrived. Without lessons the menus are next.</summary>
    public static void CheckFTUE() => GameFSM.FSM.ChangeState("Hub");
}
