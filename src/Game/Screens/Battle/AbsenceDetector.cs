namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Detects that the player is away: a turn has run out of time, and there was no input since it began.
/// </summary>
sealed class AbsenceDetector(World world)
{
    int activityAtTurnStart;
    bool hasMissedTurn;

    public bool IsPlayerAway => hasMissedTurn && HadNoInput;

    // A player who works in another window may still move the pointer across the game.
    bool HadNoInput => world.Input.ActivityCount == activityAtTurnStart || !world.Screen.HasFocus;

    public void BeginMatch() => hasMissedTurn = false;

    public void BeginTurn() => (hasMissedTurn, activityAtTurnStart) = (IsPlayerAway, world.Input.ActivityCount);

    public void OnTimeUp() => hasMissedTurn = HadNoInput;
}
