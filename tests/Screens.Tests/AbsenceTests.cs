/*
 * Checks how AbsenceDetector judges a player whose turn has run out. A helper plays such a turn
 * with or without pointer movement and window focus, and the tests read the verdict directly
 * afterwards or after new input.
 */
using Korvu.Game.Screens.Battle;

namespace Korvu.Screens.Tests;

public class AbsenceTests
{
    [Theory]
    [InlineData(false, true, true)]
    [InlineData(true, true, false)]
    [InlineData(true, false, true)]
    public void A_player_is_away_after_a_turn_without_input_or_without_window_focus(
        bool hasMovedPointer, bool hasFocus, bool isAway)
    {
        using var world = new World();
        var detector = LetTurnRunOut(world, hasMovedPointer, hasFocus);
        Assert.Equal(isAway, detector.IsPlayerAway);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void A_player_is_not_away_after_new_input(bool hasMovedPointer, bool hasFocus)
    {
        using var world = new World();
        var detector = LetTurnRunOut(world, hasMovedPointer, hasFocus);
        // The last row ends the turn without focus, so focus has to come back along with the
        // input.
        world.Screen.HasFocus = true;
        world.Input.SetPointer(new(5, 5), isPressed: true);
        Assert.False(detector.IsPlayerAway);
    }

    /// <summary>
    /// Returns a detector whose turn has just run out. It also checks that the verdict does not
    /// turn to "away" before OnTimeUp, even if there was no input.
    /// </summary>
    static AbsenceDetector LetTurnRunOut(World world, bool hasMovedPointer, bool hasFocus)
    {
        world.Screen.HasFocus = hasFocus;
        var detector = new AbsenceDetector(world);
        detector.OnTurnStart();
        if (hasMovedPointer)
            world.Input.SetPointer(new(9, 9), isPressed: false);
        Assert.False(detector.IsPlayerAway);
        detector.OnTimeUp();
        return detector;
    }
}
