namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Detects that the player is away: a turn's time has run out without any input, and there has been none since.
/// </summary>
sealed class AbsenceDetector(World world)
{
    int activityAtTurnStart;
    bool hasMissedTurn;

    public bool IsPlayerAway => hasMissedTurn && HadNoInput;

    // While another window has the focus, moving the pointer across the game does not count as input.
    bool HadNoInput => world.Input.ActivityCount == activityAtTurnStart || !world.Screen.HasFocus;

    public void BeginMatch() => hasMissedTurn = false;

    public void BeginTurn() => (hasMissedTurn, activityAtTurnStart) = (IsPlayerAway, world.Input.ActivityCount);

    public void OnTimeUp() => hasMissedTurn = HadNoInput;
}
