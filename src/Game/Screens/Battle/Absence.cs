namespace Korvu.Game.Screens.Battle;

/// <summary>Notices that the player is away: a turn has run out, and there was no input since it began.</summary>
sealed class Absence(World world)
{
    int deedsAtTurn;
    bool hasMissedTurn;

    public bool IsPlayerAway => hasMissedTurn && IsUnattended;

    // A player who works in another window may still move the pointer across the game.
    bool IsUnattended => world.Input.ActivityCount == deedsAtTurn || !world.Screen.HasFocus;

    public void BeginMatch() => hasMissedTurn = false;

    public void BeginTurn() => (hasMissedTurn, deedsAtTurn) = (IsPlayerAway, world.Input.ActivityCount);

    public void RunOutOfTime() => hasMissedTurn = IsUnattended;
}
