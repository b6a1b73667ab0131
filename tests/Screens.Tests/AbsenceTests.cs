using Korvu.Game.Screens.Battle;

namespace Korvu.Screens.Tests;

public class AbsenceTests
{
    [Theory]
    [InlineData(false, true, true)]
    [InlineData(true, true, false)]
    [InlineData(true, false, true)]
    public void Whoever_lets_his_turn_run_out_is_away_unless_he_moves_the_pointer_in_this_game(bool moves, bool hasFocus, bool isAway)
    {
        using var world = new World();
        world.Screen.HasFocus = hasFocus;
        var absence = new Absence(world);
        absence.BeginTurn();
        if (moves)
            world.Input.FeedPointer(new(9, 9), pressed: false);
        Assert.False(absence.IsPlayerAway);
        absence.RunOutOfTime();
        Assert.Equal(isAway, absence.IsPlayerAway);

        world.Screen.HasFocus = true;
        world.Input.FeedPointer(new(5, 5), pressed: true);
        Assert.False(absence.IsPlayerAway);
    }
}
