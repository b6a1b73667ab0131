/*
 * Goes through the chest screens as a player would: it taps the chest, taps the button of the
 * unlock panel, waits for the rewards and presses Enter until they close. Tap and WaitFor rest
 * between the steps to give the game time to react.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.UI;

namespace Korvu.Benchmarks.Evening;

/// <summary>Opens the first chest, which the player got in the lessons, and looks at everything in it.</summary>
sealed class ChestByHand(World world, Hands hands)
{
    /// <summary>
    /// The number of rests that WaitFor allows before it gives up.
    /// </summary>
    const int Patience = 120;

    static UIPanelService Panels => Service.Get<UIPanelService>();

    public void Open()
    {
        var slot = world.FindAll<UI_MainMenu_2DChestItem>().First(static slot => slot.currentChest is not null);
        Tap(slot);
        var panel = Panels.GetPanel<PNL_ChestUnlockPanel>();
        Tap(panel.primaryButton);
        var rewards = Panels.GetPanel<PNL_RewardOpening>();
        WaitFor(() => rewards.Object.IsActive);
        // This condition also acts: every check presses Enter once and then looks whether the
        // rewards are gone.
        WaitFor(() =>
        {
            hands.Press(Key.Enter);
            return !rewards.Object.IsActive;
        });
    }

    void Tap(Component target)
    {
        hands.Tap(Hands.MiddleOf(target.Object));
        hands.Rest(1);
    }

    void WaitFor(Func<bool> isDone)
    {
        // The condition is checked before the first rest, so a wait that is already over costs no
        // time. The exception comes at the 121st failed check.
        for (var i = 0; !isDone(); i++, hands.Rest(1))
            if (i == Patience)
                throw new InvalidOperationException("The chest stays as it is.");
    }
}
