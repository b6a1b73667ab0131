namespace Korvu.Game.Screens.Battle;

/// <summary>A player whose turn runs out without any input counts as away until the next input.</summary>
sealed class AbsenceDetector(World world)
{
    int activityCountAtTurnStart;
    bool hasMissedTurn;

    public bool IsPlayerAway => hasMissedTurn && IsIdle;

    // A player who uses another window is idle, even if the pointer crosses the game.
    bool IsIdle => world.Input.ActivityCount == activityCountAtTurnStart || !world.Screen.HasFocus;

    public void OnMatchStart() => hasMissedTurn = false;

    public void OnTurnStart() => (hasMissedTurn, activityCountAtTurnStart) = (IsPlayerAway, world.Input.ActivityCount);

    public void OnTimeUp() => hasMissedTurn = IsIdle;
}
