namespace Korvu.Game.Tutorial;

// The account stores the player's progress as a checkpoint, which is the number of completed stages.
public sealed partial class FTUEService
{
    const int NUM_CHECKPOINTS = 4;

    static readonly string[] analyticsNameByCheckpoint =
        ["AccountCreation", "PreTutMatch", "TutMatch", "KorvCreationFlow", "MainMenu"];

    public static bool inBattle { get; set; }

    public static int tutMatchTimeStart { get; private set; }

    /// <summary>The number of turns that the player has ended in the tutorial match.</summary>
    public static int FTUE_TURN { get; set; }

    public static int TutMatchTime => (int)World.Current.Clock.Now - tutMatchTimeStart;

    public static bool HasCompletedFTUE => CheckCurrentCheckpoint() == NUM_CHECKPOINTS;

    public static int CheckCurrentCheckpoint() =>
        StatisticsService.instance!.GetStatistic(UserStatisticKeys.FTUECheckpointKey);

    public static bool ShouldLaunchFTUE() => CheckCurrentCheckpoint() < NUM_CHECKPOINTS;

    public static void StoreMatchCompletion() =>
        StoreCheckpoint(Math.Max(CheckCurrentCheckpoint(), UserStatisticKeys.CheckpointAfterTutorialMatch));

    static void StoreCheckpoint(int checkpoint) =>
        StatisticsService.instance!.UpdateAndPushStatToPlayfab(UserStatisticKeys.FTUECheckpointKey, checkpoint);
}
