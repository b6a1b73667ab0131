using Korvu.Game.Screens.Battle;

namespace Korvu.Screens.Tests;

public class AbsenceTests
{
    [Theory]
    [InlineData(false, true, true)]
    [InlineData(true, true, false)]
    [InlineData(true, false, true)]
    public void A_player_is_away_if_a_turn_runs_out_without_input(
        bool hasMovedPointer, bool hasFocus, bool isAway)
    {
        using var world = new World();
        world.Screen.HasFocus = hasFocus;
        var absence = new AbsenceDetector(world);
        absence.BeginTurn();
        if (hasMovedPointer)
            world.Input.SetPointer(new(9, 9), pressed: false);
        Assert.False(absence.IsPlayerAway);
        absence.OnTimeUp();
        Assert.Equal(isAway, absence.IsPlayerAway);

        world.Screen.HasFocus = true;
        world.Input.SetPointer(new(5, 5), pressed: true);
        Assert.False(absence.IsPlayerAway);
    }
}
