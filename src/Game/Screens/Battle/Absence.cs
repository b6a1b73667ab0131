namespace Korvu.Game.Screens.Battle;

/// <summary>Notices that the player has gone: a turn of his ran out, and he has touched nothing since it began.</summary>
sealed class Absence(World world)
{
    int deedsAtTurn;
    bool hasMissedTurn;

    public bool IsPlayerAway => hasMissedTurn && IsUnattended;

    // Whoever is busy elsewhere may still move the pointer across.
    bool IsUnattended => world.Input.Deeds == deedsAtTurn || !world.Screen.HasFocus;

    public void BeginMatch() => hasMissedTurn = false;

    public void BeginTurn() => (hasMissedTurn, deedsAtTurn) = (IsPlayerAway, world.Input.Deeds);

    public void RunOutOfTime() => hasMissedTurn = IsUnattended;
}
