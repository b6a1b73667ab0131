namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Detects that the player is away. An absence begins when the time of a turn runs out without any input, and it ends
/// with the next input.
/// </summary>
sealed class AbsenceDetector(World world)
{
    int activityAtTurnStart;
    bool hasMissedTurn;

    public bool IsPlayerAway => hasMissedTurn && IsIdle;

    // A player who uses another window is idle, even if the pointer crosses the game.
    bool IsIdle => world.Input.ActivityCount == activityAtTurnStart || !world.Screen.HasFocus;

    public void BeginMatch() => hasMissedTurn = false;

    public void BeginTurn() => (hasMissedTurn, activityAtTurnStart) = (IsPlayerAway, world.Input.ActivityCount);

    public void OnTimeUp() => hasMissedTurn = IsIdle;
}
