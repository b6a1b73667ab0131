namespace Korvu.Game.Tutorial;

// The player's progress, stored in the account. A checkpoint is the number of completed stages.
public sealed partial class FTUEService
{
    const int NUM_CHECKPOINTS = 4;

    /// <summary>The names of the checkpoints in analytics.</summary>
    static readonly string[] checkpointNames = ["AccountCreation", "PreTutMatch", "TutMatch",
        "KorvCreationFlow", "MainMenu"];

    /// <summary>Whether the tutorial match is being played.</summary>
    public static bool inBattle { get; set; }

    /// <summary>The start of the tutorial match, in seconds on the game's clock.</summary>
    public static int tutMatchTimeStart { get; private set; }

    /// <summary>How many turns the player has ended in the tutorial match.</summary>
    public static int FTUE_TURN { get; set; }

    public static int TutMatchTime => (int)World.Current.Clock.Now - tutMatchTimeStart;

    public static bool HasCompletedFTUE => CheckCurrentCheckpoint() == NUM_CHECKPOINTS;

    public static int CheckCurrentCheckpoint() =>
        StatisticsService.instance!.GetStatistic(UserStatisticKeys.FTUECheckpointKey);

    public static bool ShouldLaunchFTUE() => CheckCurrentCheckpoint() < NUM_CHECKPOINTS;

    /// <summary>
    /// Stores that the match is complete, so that a player who closes the game while reading the results does not have
    /// to repeat it.
    /// </summary>
    public static void StoreMatchCheckpoint() =>
        StoreCheckpoint(Math.Max(CheckCurrentCheckpoint(), UserStatisticKeys.MatchCheckpoint));

    static void StoreCheckpoint(int checkpoint) =>
        StatisticsService.instance!.UpdateAndPushStatToPlayfab(UserStatisticKeys.FTUECheckpointKey, checkpoint);
}
