/*
 * Drives the chest screens with simulated input, from the tap on a filled slot to the closing of
 * the rewards. Every step depends on the panel that the previous one opened, so Tap pauses after
 * each tap and WaitUntil polls once per second.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.UI;

namespace Korvu.Benchmarks.Evening;

sealed class ChestOpener(World world, PlayerInput input)
{
    const int TimeoutSeconds = 120;

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>
    /// Opens the player's first chest. Works only for a chest without a waiting time, such as the one from the
    /// tutorial.
    /// </summary>
    public void Open()
    {
        // Slots without a chest are passed over; if none holds one, First throws.
        Tap(world.FindAll<UI_MainMenu_2DChestItem>().First(static slot => slot.currentChest is not null));
        Tap(Panels.GetPanel<PNL_ChestUnlockPanel>().primaryButton);
        var rewards = Panels.GetPanel<PNL_RewardOpening>();
        WaitUntil(() => rewards.Object.IsActive);
        // Enter is pressed anew at each check, because the rewards can take several presses to
        // close.
        WaitUntil(() =>
        {
            input.Press(Key.Enter);
            return !rewards.Object.IsActive;
        });
    }

    void Tap(Component target)
    {
        // The pause that follows lets the tapped panel appear before the caller looks for the next
        // button.
        input.Tap(PlayerInput.GetScreenCenter(target.Object));
        input.WaitSeconds(1);
    }

    void WaitUntil(Func<bool> isDone)
    {
        // Fails after 120 waits of one second each; a condition that holds at once returns without
        // waiting.
        for (var seconds = 0; !isDone(); seconds++, input.WaitSeconds(1))
            if (seconds == TimeoutSeconds)
                throw new InvalidOperationException("The chest stays as it is.");
    }
}
