namespace Korvu.Game.Tutorial;

// How far the player has come. It is one number of his account: the stages that he has completed.
public sealed partial class FTUEService
{
    const int NUM_CHECKPOINTS = 4;

    /// <summary>The stage that ends when each number is reached.</summary>
    static readonly string[] stageNames = ["AccountCreation", "PreTutMatch", "TutMatch", "KorvCreationFlow", "MainMenu"];

    /// <summary>The match of the tutorial is being played.</summary>
    public static bool inBattle { get; set; }

    /// <summary>The game's clock when the match began in this run.</summary>
    public static int tutMatchTimeStart { get; private set; }

    /// <summary>Turns that the player has ended in the match.</summary>
    public static int FTUE_TURN { get; set; }

    public static int TutMatchTime => (int)World.Current.Clock.Now - tutMatchTimeStart;

    public static bool HasCompletedFTUE => CheckCurrentCheckpoint() == NUM_CHECKPOINTS;

    public static int CheckCurrentCheckpoint() => StatisticsService.instance!.GetStatistic(UserStatisticKeys.FTUECheckpointKey);

    public static bool ShouldLaunchFTUE() => CheckCurrentCheckpoint() < NUM_CHECKPOINTS;

    /// <summary>Nobody plays the first match twice, even if he leaves the game over its results.</summary>
    public static void KeepPlayedMatch() => StoreCheckpoint(Math.Max(CheckCurrentCheckpoint(), UserStatisticKeys.MatchCheckpoint));

    static void StoreCheckpoint(int checkpoint) => StatisticsService.instance!.UpdateAndPushStatToPlayfab(UserStatisticKeys.FTUECheckpointKey, checkpoint);
}
