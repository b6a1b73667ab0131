using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Battle;

/// <summary>Notices that the player has gone: a turn of his ran out, and he has touched nothing since it began.</summary>
sealed class Absence(Input input)
{
    int deedsAtTurn;
    bool hasMissedTurn;

    public bool IsPlayerAway => hasMissedTurn && IsUntouched;

    bool IsUntouched => input.Deeds == deedsAtTurn;

    public void BeginMatch() => hasMissedTurn = false;

    public void BeginTurn() => (hasMissedTurn, deedsAtTurn) = (IsPlayerAway, input.Deeds);

    public void RunOutOfTime() => hasMissedTurn = IsUntouched;
}
